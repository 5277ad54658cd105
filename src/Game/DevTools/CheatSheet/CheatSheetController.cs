/*
 * Fills the cheat screen with one row for each currency that matters here, and sets balances,
 * lives and open lands. OnStarted sorts the currencies by their attribute into key resources and
 * those of the current land, and Fill copies the template for each. The buttons for maximum and
 * zero go over the same lists through UpdateResourceCount, which sends lives down a path of their
 * own. Changes go straight to UserManager or CurrencyHelper, without a step of confirming.
 */
using System.Reflection;
using Config;

namespace TavinWendle;

/// <summary>A developer's screen that changes what the player has reached. All of it counts at once.</summary>
public sealed partial class CheatSheetController : Component
{
    /// <summary>
    /// Empty until OnStarted has run, so SetValueKeyResource changes nothing before that.
    /// </summary>
    private readonly List<CurrencyType> m_keyResource = [];
    private readonly List<CurrencyType> m_boosters = BoostersUtils.GetBoostersForGameboardInventory();
    private IDisposable? m_waitForScene;

    [Required, Doc("Shows the version of the game.")] public Text TextVersion { get; set; } = null!;
    [Required, Doc("One resource with its amount.")] public SceneObject Template { get; set; } = null!;
    [Required, Doc("Takes what matters in every land.")] public SceneObject KeyResourceParent { get; set; } = null!;
    [Required, Doc("Takes the boosters.")] public SceneObject BoostersParent { get; set; } = null!;
    [Required, Doc("Takes what the stories of this land ask for.")] public SceneObject ResourceParent { get; set; } = null!;
    [Required, Doc("Jumps to a level.")] public CheatSheetLevelsController CheatSheetLevelsController { get; set; } = null!;

    /// <summary>Opens the lands up to this one.</summary>
    public static void UnlockWorld(int worldIndex)
    {
        // The flag of a land opens the one after it, so the target's own flag is left alone. For 3
        // the flags of lands 1 and 2 are set, and for 1 none is.
        for (int world = 1; world < worldIndex; world++)
        {
            SetNextWorldUnlocked(world, 1);
        }
    }

    /// <summary>Closes all lands but the first.</summary>
    public void LockWorld()
    {
        for (int world = 1; world < MapUtils.GetMapsCount(); world++)
        {
            SetNextWorldUnlocked(world, 0);
        }
        ShowWorlds();
    }

    public void UnlockAllWorlds()
    {
        UnlockWorld(MapUtils.GetMapsCount());
        ShowWorlds();
    }

    public void SetValueKeyResource(bool isMax)
    {
        const int Plenty = 999999;
        m_keyResource.ForEach(currency => UpdateResourceCount(currency, isMax ? Plenty : 0));
    }

    public void SetValueBoosters(bool isMax)
    {
        const int Plenty = 999;
        m_boosters.ForEach(currency => UpdateResourceCount(currency, isMax ? Plenty : 0));
    }

    /// <summary>
    /// The new value is absolute, but CurrencyHelper takes differences: from 30 to 100 adds 70,
    /// from 100 to 30 takes 70 away.
    /// </summary>
    public static void UpdateResourceCount(CurrencyType type, int newVal)
    {
        int before = UserManager.Instance.GetValue(UMFields.Balance(type));
        if (type == CurrencyType.Life)
        {
            // This must be read before SetLives, which overwrites the same key. The event then
            // reports the capped total: with a maximum of 5, a wish for 999999 is announced as 5.
            before = UserManager.Instance.GetValue(UMFields.LIFES_CURRENT_KEY, 0);
            newVal = SetLives(newVal);
            EventDispatcher.Instance.Raise(new UpdateResourceValueEvent { Currency = type, Total = newVal, Delta = newVal - before });
        }
        else if (before < newVal)
        {
            CurrencyHelper.AddResource(type, newVal - before, null, isUpdateEvent: true);
        }
        else
        {
            CurrencyHelper.SubstractResource(type, before - newVal, null);
        }
    }

    /// <summary>Answers how many there are now: never more than the player can have.</summary>
    internal static int SetLives(int count)
    {
        LifeController lives = LifeController.Instance;
        count = Math.Min(count, lives.MaxLivesCount);
        // Writing a value below zero first lets one loop serve for raising and lowering.
        // CurrentLivesCount is read once, after this write. If it then answers -1, a count of 5
        // takes six calls of AddLife.
        UserManager.Instance.SetValue(UMFields.LIFES_CURRENT_KEY, -1);
        for (int left = count - lives.CurrentLivesCount; left > 0; left--)
        {
            lives.AddLife(allowExceedLimit: false);
        }
        return count;
    }

    internal static void SetNextWorldUnlocked(int world, int value) => UserManager.Instance.SetValue(UMFields.LEVELS_LAST_UNLOCKED($"World_{world}"), value);

    protected override void OnStarted()
    {
        TextVersion.Value = "v" + Versions.GetUserFriendlyGameVersion();
        // The handler disposes this subscription itself, so it answers one scene change only.
        m_waitForScene = this.Hear<SceneChangedEvent>(OnSceneChanged);
        List<CurrencyType> resources = [];
        foreach (CurrencyType currency in EnumUtils.GetValues<CurrencyType>())
        {
            // The attribute sits on the enum's field, which is found by the value's name. A
            // currency without it gets no row from this loop.
            CurrencyTypeWorldAttribute? world = typeof(CurrencyType).GetField($"{currency}")!.GetCustomAttribute<CurrencyTypeWorldAttribute>();
            // Scenes.Main marks a currency that counts in each land, while others must belong to
            // the map being played. IsKeyResource then chooses the list, so a key resource of this
            // land joins the shared ones.
            if (world?.World == Scenes.Main || (world is not null && world.World == ScenesManager.Instance.GetCurrentMapScene()))
            {
                (world.IsKeyResource ? m_keyResource : resources).Add(currency);
            }
        }
        Fill(KeyResourceParent, m_keyResource);
        Fill(BoostersParent, m_boosters);
        Fill(ResourceParent, resources);
    }

    private static void ShowWorlds() => Scene.Find<CheatSheetWorldsController>()?.UpdateToggles(0);

    private void OnSceneChanged(SceneChangedEvent e)
    {
        m_waitForScene?.Dispose();
        EventDispatcher.Instance.Raise(new StartSceneTransitionEvent { State = SceneTransitionState.Hided, Animated = true });
    }

    private void Fill(SceneObject host, List<CurrencyType> currencies)
    {
        foreach (CurrencyType currency in currencies)
        {
            SceneObject row = Template.Copy(host);
            row.LocalPosition = Vector3.Zero;
            row.Name = $"{currency}";
            // The template must carry a ResourceEditor, or filling stops here with an exception.
            row.GetComponent<ResourceEditor>()!.SetData(currency);
        }
    }
}
