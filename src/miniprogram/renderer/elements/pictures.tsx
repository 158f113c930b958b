import { useEffect, useState } from 'react'
import { fetchPicture } from '../../../platform/pictureCache/fetchPicture'
import { useController, useControllerState } from '../../../state/hooks'
import { Loaded } from '../../../state/Loaded'
import type { MiniAppPictures } from '../../host/MiniAppPictures'
import { miniAppFiles } from '../../host/miniAppFiles'
import { alignmentFromName } from '../../values/alignments'
import { colour } from '../../values/colours'
import {
  choice,
  flag,
  isMap,
  type JsonMap,
  number,
  or,
  type Reader,
  required,
  text,
  Unreadable,
} from '../../values/readers'
import { Box, type BoxStyle, type Rooms, useRooms } from '../Box'
import { part } from '../elementReaders'
import { type Drawn, kind } from '../kinds'
import styles from './pictures.module.css'

const imageTable = {
  type: text,
  src: or(text, ''),
  path: or(text, ''),
  name: or(text, ''),
  base64: or(base64, ''),
  headers: textMap,
  scale: or(number, 1),
  width: number,
  height: number,
  fit: choice('fill', 'contain', 'cover', 'fitWidth', 'fitHeight', 'none', 'scaleDown'),
  alignment: alignmentFromName,
  repeat: ofRasters(choice('repeat', 'repeatX', 'repeatY', 'noRepeat')),
  filterQuality: ofRasters(choice('none', 'low', 'medium', 'high')),
  color: colour,
  semanticLabel: text,
  excludeFromSemantics: or(flag, false),
  matchTextDirection: or(flag, false),
  gaplessPlayback: or(flag, false),
  loadingBuilder: part,
  errorBuilder: part,
}

type Image = Drawn<typeof imageTable>

function base64(values: JsonMap | undefined, key: string) {
  // Long texts are often broken into lines, but an address in a style must be one line.
  const value = text(values, key)?.replaceAll(/\s/g, '')
  if (value === undefined || /^[A-Za-z0-9+/]*={0,2}$/.test(value)) return value
  throw new Unreadable('The picture is no base64 text')
}

function textMap(values: JsonMap | undefined, key: string) {
  const map = values?.[key]
  if (!isMap(map)) return undefined
  return Object.fromEntries(Object.entries(map).map(([name, value]) => [name, String(value)]))
}

/** Requires a value, except for pictures of the package. */
function ofRasters<Value>(reader: Reader<Value>): Reader<Value | undefined> {
  const isRaster = (type: unknown) =>
    /^(NetworkImage|FileImage|MemoryImage|MemoryImageCustomV2)$/.test(`${type}`)
  return (values, key) => (isRaster(values?.type) ? required(reader)(values, key) : undefined)
}

function ImageView(image: Image) {
  const { type, name, base64, element } = image
  if (type === 'AssetImage') {
    return (
      <Picture
        {...image}
        fit={image.fit ?? 'contain'}
        address={element.store.host.pictures.addressOf(name)}
      />
    )
  }
  if (type === 'MemoryImage') return <Picture {...image} address={`data:;base64,${base64}`} />
  const load = sources[`${type}`]
  return load ? <LoadedPicture key={type} {...image} load={load} /> : <div />
}

type LoadPicture = (signal: AbortSignal, image: Sought) => Promise<Blob>
type Sought = Pick<Image, 'src' | 'path' | 'headers'> & { readonly pictures: MiniAppPictures }

const sources: Readonly<Record<string, LoadPicture>> = {
  /**
   * The page's policy forbids pictures from other addresses, so they are fetched. Those with headers are kept for this
   * script alone, because the device stores pictures by their address only.
   */
  async NetworkImage(_signal, { src, headers = {}, pictures }) {
    if (Object.keys(headers).length > 0) return pictures.fetch(src, headers)
    return fetchPicture(new URL(src, document.baseURI).href)
  },
  FileImage: readFile,
  MemoryImageCustomV2: readFile,
}

async function readFile(_signal: AbortSignal, { path }: { path: string }) {
  return miniAppFiles().get(path)
}

function LoadedPicture({ load, ...image }: Image & { load: LoadPicture }) {
  const { src, path, headers, gaplessPlayback, loadingBuilder, errorBuilder } = image
  const { pictures } = image.element.store.host
  const picture = useController(() => new Loaded(load))
  useEffect(
    () => void picture.load({ src, path, headers, pictures }),
    [picture, src, path, headers, pictures],
  )
  const { status, value } = useControllerState(picture)
  const address = useAddressOf(value)
  if (status === 'failed') return errorBuilder ?? <div />
  if (!address || !(value || gaplessPlayback)) return loadingBuilder ?? <div />
  return <Picture {...image} address={address} />
}

/** Returns an address for the loaded picture. Until a new picture has loaded, this is the address of the former one. */
function useAddressOf(content: Blob | null) {
  const [address, setAddress] = useState<string>()
  useEffect(() => {
    if (!content) return
    // Keeps only the types of plain pictures. SVG files and pages can contain scripts. If people opened such a file in
    // a new tab, its scripts would run as those of the application.
    const type = /^image\/[\w-]+$/.test(content.type) ? content.type : ''
    const address = URL.createObjectURL(new Blob([content], { type }))
    setAddress(address)
    return () => URL.revokeObjectURL(address)
  }, [content])
  return address
}

function Picture({ address, element, ...image }: Image & { address: string | undefined }) {
  const [failed, setFailed] = useState<string>()
  const rooms = useRooms()
  const { width, height, fit = 'scaleDown', alignment, color, repeat = 'noRepeat' } = image
  if (!address) return <div />
  if (failed === address) return image.errorBuilder ?? <div />
  const place = `${(alignment.x + 1) * 50}% ${(alignment.y + 1) * 50}%`
  const fitsOneSide = fit === 'fitWidth' || fit === 'fitHeight'
  // An `img` can't be coloured or repeated. A background does that, and the `img` only gives the size.
  const isDrawnOver = color !== undefined || fitsOneSide || repeat !== 'noRepeat'
  const size = (side?: number) => (side === undefined ? undefined : side * image.scale)
  return (
    <Box
      as="img"
      src={address}
      alt={image.excludeFromSemantics ? '' : (image.semanticLabel ?? '')}
      width={size(width)}
      height={size(height)}
      className={image.matchTextDirection ? styles.mirrored : ''}
      style={{
        ...heightIn(rooms, height),
        objectFit: fitsOneSide ? 'contain' : fit === 'scaleDown' ? 'scale-down' : fit,
        objectPosition: isDrawnOver ? '100000px' : place,
        imageRendering: image.filterQuality === 'none' ? 'pixelated' : undefined,
        zoom: image.scale === 1 ? undefined : 1 / image.scale,
        ...(isDrawnOver && layerOf(address, place, image)),
      }}
      onError={() => setFailed(address)}
    />
  )
}

/**
 * Keeps the proportions, even if a box around the picture measures only its width. CSS ignores percentages in that
 * case.
 */
function heightIn({ y, isWrapped }: Rooms, height?: number): BoxStyle | undefined {
  if (height !== undefined) return { maxHeight: '100%' }
  if (y === 'tight') return { height: 'var(--high, 100%)', maxHeight: '100%' }
  return isWrapped && y === 'loose' ? { height: '100%', maxHeight: 'var(--high, none)' } : undefined
}

function layerOf(
  address: string,
  place: string,
  { color, fit, repeat = 'noRepeat' }: Omit<Image, 'element'>,
) {
  const layer = `url("${address}") ${place} / ${layerSizes[fit ?? 'none']} ${layerRepeats[repeat]}`
  return color === undefined ? { background: layer } : { background: color, mask: layer }
}

const layerSizes = {
  fill: '100% 100%',
  contain: 'contain',
  cover: 'cover',
  fitWidth: '100% auto',
  fitHeight: 'auto 100%',
  none: 'auto',
  scaleDown: 'contain',
}

const layerRepeats = { repeat: 'repeat', repeatX: 'repeat-x', repeatY: 'repeat-y', noRepeat: 'no-repeat' }

export const pictureElements = {
  image: kind(imageTable, ImageView, { needsAttributes: true }),
}
