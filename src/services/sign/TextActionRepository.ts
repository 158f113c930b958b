import { ApiClient } from '../../network/ApiClient'
import { registry } from '../../state/ServiceRegistry'
import { FileModel } from '../files/FileModel'
import { LeaderAssistants } from './LeaderAssistants'
import type {
  AdditionalRequest,
  AssistantChange,
  CommentCorrection,
  OpinionAnswer,
  OpinionQuestion,
} from './textActions'

/** The actions for a text other than signing: opinions, further papers, and who works on it. */
export class TextActionRepository {
  constructor(private readonly client = registry.get(ApiClient)) {}

  async askOpinion(question: OpinionQuestion) {
    await this.client.ask('text/v1.0/ask-opinion', question)
  }

  async giveOpinion(answer: OpinionAnswer) {
    await this.client.ask('text/v1.0/give-opinion', answer)
  }

  async getOpinionFiles(textId: number, signal?: AbortSignal) {
    return FileModel.listFromJson(
      (await this.client.ask('text/v1.0/list-opinion-file', textId, { signal })) ?? [],
    )
  }

  /** Sends the text back for further papers. `completedDate` is the deadline for them. */
  async requestAdditional(request: AdditionalRequest) {
    await this.client.ask('text/v1.0/web/request-additional', request)
  }

  /** Returns the assistants who may work on a leader's texts. */
  async getAssistants(leaderId: number, signal?: AbortSignal) {
    const path = 'config/assistant/get-all-assistant-v1'
    const found = await this.client.ask(path, { leaderId, type: 8 }, { signal })
    return LeaderAssistants.listFromJson(found ?? [])[0]?.assistantDTOList ?? []
  }

  async changeAssistant(change: AssistantChange) {
    await this.client.ask('sign/v1.0/change-assistant', change)
  }

  /** Corrects the person's comment in one of their own steps. */
  async updateComment(correction: CommentCorrection) {
    const reply = await this.client.post('sign/v1.0/update-comment', correction)
    if (!reply.isSuccess && reply.errorCode !== '200') throw new Error('error get', { cause: reply })
  }
}
