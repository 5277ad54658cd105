namespace TavinWendle;

public interface ITKAudioManager
{
    SoundClip? GetAudioClipById(string id);
}

/// <summary>Where the clips are found.</summary>
public sealed class TKAudioService : ZQService<TKAudioService, ITKAudioManager>;

/// <summary>Finds the clips of sound ids in the loaded packs, and keeps them until the next scene.</summary>
public class VTAudioManager : ITKAudioManager, IDataLoader<List<TKAudioData>>
{
    private readonly ResourceTable<TKAudioData, SoundClip> m_table;

    public VTAudioManager() => m_table = new ResourceTable<TKAudioData, SoundClip>(static sound => sound.Uid, TryGetAudioClipFromBundle);

    public IReadOnlyList<TKAudioData> AudioData => m_table.Records;

    public void LoadData(IDataMapper<List<TKAudioData>> mapper) => m_table.Load(mapper, "[TKAudioManager]: audio config not loaded");

    public SoundClip? GetAudioClipById(string id) => m_table.Get(id, "[TKAudioManager]: no audio data with uid: ");

    public void CacheAudioClips(IEnumerable<string> ids)
    {
        foreach (string id in ids)
        {
            GetAudioClipById(id);
        }
    }

    /// <summary>Loads the clips that this scene wants at once.</summary>
    public void CacheAudioClipsForScene(string sceneName) =>
        CacheAudioClips(m_table.Records.Where(sound => sound.CacheForScenes.Contains(sceneName)).Select(sound => sound.Uid));

    public void ClearCache() => m_table.ClearCache();

    protected virtual SoundClip? TryGetAudioClipFromBundle(TKAudioData sound) => Library.Current.Sound(sound.ClipName ?? "");
}
