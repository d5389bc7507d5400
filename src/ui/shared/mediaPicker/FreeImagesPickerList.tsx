/*
 * Searches a library of free pictures or GIFs and offers the results as tiles. A change in the
 * search bar replaces the search state, which restarts the effect; its results go into the list
 * and clear the parent's choice. Tiles show the thumbnail, but what is handed to the parent is the
 * address of the original.
 */
import { useEffect, useEffectEvent, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { defer, finalize, of } from 'rxjs';
import { useApiService } from '@/api/http/ApiContainerProvider';
import { MediaLibraryApiService, type MediaLibraryItem } from '@/api/mediaServices';
import { timerOp } from '@/shared/utils/timerOp';
import { deepMemo } from '../deepMemo';
import { MediaSelectList } from './MediaSelectList';
import type { PickerListProps } from './PickerListWrapper';
import { type MediaSearch, Searchbar } from './Searchbar';
import { type FreeMediaKind, getSources } from './SourceSelect';

const SEARCH_DELAY_MS = 1_000;

const toTile = ({ name, mediaType, thumbnail }: MediaLibraryItem) => ({
  url: thumbnail?.url ?? '',
  mediaType,
  altText: name,
});

/** Pictures or GIFs that others offer freely. */
export const FreeImagesPickerList = deepMemo(
  ({ value, onChange, mediaType = 'photo' }: PickerListProps & { mediaType?: FreeMediaKind }) => {
    const libraryApi = useApiService(MediaLibraryApiService);
    const [search, setSearch] = useState<MediaSearch>({ query: '', source: getSources(mediaType)[0] });
    const [results, setResults] = useState<MediaLibraryItem[]>([]);
    const [isBusy, setBusy] = useState(false);

    // An effect event sees the latest onChange without making it a dependency, so a new callback
    // from the parent does not start another search. The choice is cleared because the chosen item
    // may not be among the new results.
    const show = useEffectEvent((found: MediaLibraryItem[]) => {
      setResults(found);
      onChange(undefined);
    });
    useEffect(() => {
      // Deferred so that the busy mark is set when the request starts, not when the effect runs.
      // An empty query sends no request and yields an empty list. finalize also runs on failure
      // and on unsubscribing, so the mark never stays on after a cancelled search.
      const found$ = defer(() => {
        if (!search.query) return of([]);
        setBusy(true);
        return libraryApi.getMedia(search).pipe(finalize(() => setBusy(false)));
      });
      // After a failure the member still sees, and holds, what was found before.
      const searching = timerOp(SEARCH_DELAY_MS, found$).subscribe({ next: show, error: () => {} });
      // Drops the previous search when the text or source changes, so a late answer cannot
      // overwrite newer results.
      return () => searching.unsubscribe();
    }, [libraryApi, search]);

    const chosenUrl = value && 'url' in value ? value.url : undefined;
    return (
      <View style={styles.column}>
        <Searchbar value={search} onChange={setSearch} loading={isBusy} mediaType={mediaType} />
        <MediaSelectList
          data={results}
          itemChecked={({ original }) => !!original && original.url === chosenUrl}
          extractMedia={toTile}
          onChange={({ mediaType, original }) => original && onChange({ mediaType, url: original.url })}
        />
      </View>
    );
  },
);

const styles = StyleSheet.create({ column: { flex: 1, gap: 8 } });
