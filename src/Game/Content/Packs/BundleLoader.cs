using System.Globalization;

namespace TavinWendle;

/// <summary>
/// Knows all groups of packs: which are there, how far a load has come, how large a download is. A group is known by
/// its id, or by the map or the key of its world.
/// </summary>
public sealed class BundleLoader
{
    private readonly Dictionary<string, BundlePackDef> m_packs = [];
    private string m_megabyte = "";
    private string? m_megabyteLanguage;

    public static BundleLoader Instance => RunningGame.Single<BundleLoader>();

    /// <summary>The unit in the player's language.</summary>
    public string MegabyteLocalizedText
    {
        get
        {
            string language = Localizator.Instance.CurrentLanguage;
            if (m_megabyte.Length == 0 || m_megabyteLanguage != language)
            {
                m_megabyte = Translate("common.abbr.megabyte");
                m_megabyteLanguage = language;
            }
            return m_megabyte;
        }
    }

    public static List<string> ConvertToStrings(IEnumerable<BundleName.Key> keys) => [.. keys.Select(static key => $"{key}")];

    public BundleDefState GetState(Scenes scene) => GetState(BundleName.KeyByScene(scene));

    public BundleDefState GetState(BundleName.Key key) => GetState($"{key}");

    public BundleDefState GetState(string packId) => PackOf(packId).GetState();

    public BundleDefState GetState(IReadOnlyList<string> packIds)
    {
        BundleDefState all = BundleDefState.Completed;
        for (int i = 0; i < packIds.Count; i++)
        {
            BundleDefState state = GetState(packIds[i]);
            if (state == BundleDefState.Missing)
            {
                return state;
            }
            all = state == BundleDefState.Progress ? state : all;
        }
        return all;
    }

    public float GetProgress(string packId) => PackOf(packId).GetProgress();

    public float GetProgress(IReadOnlyList<string> packIds) => packIds.Sum(GetProgress) / packIds.Count;

    /// <summary>Whether the group can be loaded without a download.</summary>
    public bool IsCached(Scenes scene) => IsCached($"{BundleName.KeyByScene(scene)}");

    public bool IsCached(string packId) => PackOf(packId).IsCached();

    public static bool IsLocal(Scenes scene) => BundleName.BundleIsLocal(scene);

    public void Load(Scenes scene, Action<BundleLoadResult> callback, bool isSilent) => Load(BundleName.KeyByScene(scene), callback, isSilent);

    public void Load(BundleName.Key key, Action<BundleLoadResult> callback, bool isSilent) => Load($"{key}", callback, isSilent);

    public void Load(string packId, Action<BundleLoadResult> callback, bool isSilent) => PackOf(packId).Load(callback, isSilent);

    public IEnumerable<Wait> LoadSizeAsync(BundleName.Key key, Action<BundleLoadResult> callback) => LoadSizeAsync($"{key}", callback);

    public IEnumerable<Wait> LoadSizeAsync(string packId, Action<BundleLoadResult> callback) => PackOf(packId).LoadPackSizeAsync(callback);

    public static void TryLoadSizeForPack(string packId) => VariantLoader.Instance?.TryLoadSizeForPack(packId);

    /// <summary>The size of the download as text; empty while it is unknown.</summary>
    public string GetFullSize(BundleName.Key key, bool isAddUnit) => GetFullSize($"{key}", isAddUnit);

    public string GetFullSize(string packId, bool isAddUnit) => Write(PackOf(packId).GetPackSizeInMegabytes(), isAddUnit);

    /// <summary>The size of what is there already.</summary>
    public string GetCurrentSize(string packId, bool isAddUnit) =>
        Write(PackOf(packId).GetPackSizeInMegabytes() * GetProgress(packId), isAddUnit);

    private string Write(float megabytes, bool isAddUnit) => megabytes > 0
        ? megabytes.ToString("0.0", CultureInfo.InvariantCulture) + (isAddUnit ? " " + MegabyteLocalizedText : "")
        : "";

    private BundlePackDef PackOf(string packId)
    {
        if (!m_packs.TryGetValue(packId, out BundlePackDef? pack))
        {
            m_packs.Add(packId, pack = new BundlePackDef(BundleName.GetNames(packId)));
        }
        return pack;
    }
}
