/*
 * Shows what a merge earned as one or two pooled labels. CreatePopup takes an optional cheer and a
 * score label from the pool, hangs both under one temporary host, and after four seconds gives
 * them back before the host is destroyed. m_def marks a label as in use: CreateTextPopap sets it,
 * OnFastDestroy clears it, and both the static queries and the delayed entrance check it. Smaller
 * labels call FindFreePlace to keep out of the way of those still unread.
 */
namespace TavinWendle;

/// <summary>
/// What a chain of merges earned: a cheer for a big one, then the points with their sign, which count up and fly to their counter.
/// </summary>
public sealed partial class NewEarnPopup : Component, IPoolItem
{
    private const string Template = "UI/TextEarnPopup";
    /// <summary>
    /// Applies to the score when a cheer comes first; without a cheer the score enters at once.
    /// </summary>
    private const float SecondsBeforeScore = 1.25f;
    private const float SecondsUntilParked = 4;
    private const float SecondsUntilHostGoes = 1;
    private const float WidthOfSign = 48;
    /// <summary>
    /// Serves twice in FindFreePlace: as half the small label's width, and as how far above a big
    /// label it still counts as in the way.
    /// </summary>
    private const float HalfOfSmallLabel = 80;
    private const float WayOfSmallLabel = 110;

    private EarnPopupDef? m_def;
    /// <summary>
    /// Middle of the words without the sign, set by PutInto; FindFreePlace measures from here.
    /// </summary>
    private Vector2 m_place;
    private string m_layer = "";
    private int m_order;
    private bool m_isRead;

    [Required, Doc("The label.")]
    public WorldText TextMesh { get; set; } = null!;

    [Required, Doc("The plate behind the label.")]
    public SpriteRenderer SpriteShadow { get; set; } = null!;

    [Required, Doc("Stands before points.")]
    public SpriteRenderer Sign { get; set; } = null!;

    [Doc("Seconds of its entrance.")]
    public float MoveTime { get; set; } = 0.5f;

    [Doc("How far the label rises.")]
    public Vector2 Offset { get; set; }

    public PopupType Type { get; set; }

    /// <summary>Some merge is praised, or its points are still to be read.</summary>
    public static bool IsAnyPraise => Scene.FindAll<NewEarnPopup>().Any(static label => label is { m_def: not null, m_isRead: false });

    /// <summary>Beside the praise and points that stand in the way, or soon will, of a small label that rises from this place.</summary>
    public static Vector3 FindFreePlace(Vector3 place)
    {
        // Parked labels have no m_def and read ones no longer matter, so neither pushes anything
        // aside.
        foreach (NewEarnPopup label in Scene.FindAll<NewEarnPopup>().Where(static label => label.m_def is not null && !label.m_isRead))
        {
            // With words 200 wide, room is 100 + 80 = 180. A small label 50 to the right of the
            // middle is then moved to 180 on the right, as far as the screen allows.
            float room = (label.TextMesh.PreferredSize.X / 2) + HalfOfSmallLabel;
            Vector2 way = new Vector2(place.X, place.Y) - label.m_place;
            // The reach is longer below (110) than above (80), because a small label starting
            // below rises into the words.
            if (MathF.Abs(way.X) < room && way.Y is > -WayOfSmallLabel and < HalfOfSmallLabel)
            {
                // Changes place itself, so the labels that follow in the loop are measured against
                // the moved spot.
                place.X = PopupPlace.MoveIntoWidth(label.m_place.X + (way.X < 0 ? -room : room), HalfOfSmallLabel * 2);
            }
        }
        return place;
    }

    public static void CreatePopup(EarnPopupDef def)
    {
        SceneObject host = new("TextEarnPopup_host");
        NewEarnPopup? cheer = CheerFor(def) is { } words ? CreateTextPopap(def, words, 0) : null;
        float delay = cheer is null ? 0 : SecondsBeforeScore;
        NewEarnPopup score = CreateTextPopap(def, $"{def.Score}", delay);
        // Must come before PutInto, which leaves room for the sign only when the type is Score.
        score.Type = PopupType.Score;
        score.Sign.Host.Active = true;
        cheer?.PutInto(host);
        score.PutInto(host);
        score.UpdateTextDataWithAnimation(def.Score, delay);

        // Labels go back to the pool at 4 seconds and the host goes at 5. Both steps check the
        // host first, since it may be gone by then.
        Tweens.Sequence().Delay(SecondsUntilParked).Then(() => Park(host)).Delay(SecondsUntilHostGoes).Then(() => host.OrNone()?.Destroy());
    }

    public static NewEarnPopup CreateTextPopap(EarnPopupDef def, string text, float startDelay)
    {
        NewEarnPopup popup = Create();
        (popup.m_def, popup.m_isRead) = (def, false);
        popup.SetText(text);
        // All three parts start invisible, so nothing shows while the start delay runs.
        popup.SpriteShadow.Alpha = 0;
        popup.TextMesh.Alpha = 0;
        popup.Sign.Alpha = 0;
        Tweens.After(startDelay, () =>
        {
            // During the delay the label may have been given back, or taken again for another
            // merge. Comparing m_def keeps this old callback from starting the entrance of a label
            // that now belongs to something else.
            if (popup.Exists() && popup.m_def == def)
            {
                popup.Enter();
            }
        });
        return popup;
    }

    /// <summary>A random word of praise.</summary>
    public static string CreateText() =>
        Translate($"gameboard.cheer.{((CheerType)RandomUtils.IntRangeRandom((int)CheerType.Amazing, (int)CheerType.Splendid)).ToString().ToLowerInvariant()}");

    public static NewEarnPopup Create() => Pool.Of(ResourcesManager.Instance.Load<SceneObject>(Template)!).Take().GetComponent<NewEarnPopup>()!;

    public void FastDestroy() => Pool.GiveBack(Host);

    public void SetText(string text)
    {
        TextMesh.Value = text;
        TextMesh.Rebuild();
    }

    public void OnFastInstantiate() => Type = PopupType.None;

    /// <summary>
    /// Leaves the label ready for its next use: without m_def it drops out of the static queries,
    /// running tweens stop before they can touch it again, and the sign is off until CreatePopup
    /// turns it on for a score.
    /// </summary>
    public void OnFastDestroy()
    {
        m_def = null;
        Tweens.Kill(Host);
        Tweens.Kill(TextMesh);
        Tweens.Kill(SpriteShadow);
        Tweens.Kill(Sign);
        Sign.Host.Active = false;
        TextMesh.Host.Scale = Vector3.One;
        SpriteShadow.Alpha = 1;
    }

    protected override void OnCreated()
    {
        (m_layer, m_order) = (SpriteShadow.Layer, SpriteShadow.Order);
        SpriteShadow.IsInScale = TextMesh.IsInScale = Sign.IsInScale = true;
    }

    protected override void OnFrame()
    {
        FitShadow();
        RiseAboveDark();
    }

    /// <summary>
    /// A combo takes precedence and gets one exclamation mark per step, three at most: 2 steps give
    /// "!!", 5 give "!!!". A super match is praised only at its first step. Null means no cheer,
    /// which also removes the score's delay.
    /// </summary>
    private static string? CheerFor(EarnPopupDef def) =>
        def.IsKomboMatch ? string.Format(Translate("gameboard.cheer.combo"), def.Steps) + new string('!', Math.Min(def.Steps, 3))
        : def.IsSuperMatch && def.Steps == 1 ? CreateText()
        : null;

    private void PutInto(SceneObject host)
    {
        Host.SetParent(host, keepPlace: true);
        // The sign stands before the words, and both together in the middle.
        float sign = Type == PopupType.Score ? WidthOfSign : 0;
        Vector2 size = TextMesh.PreferredSize;
        // For words 200 wide with a sign of 48, a place is sought for 248. The words then shift
        // right by 24, which leaves the sign's 48 free on their left.
        m_place = PopupPlace.Find(m_def!, size with { X = size.X + sign }) + new Vector2(sign / 2, 0);
    }

    private static void Park(SceneObject host)
    {
        if (host.Exists())
        {
            // Inactive labels are included, so that one switched off in the meantime also returns
            // to the pool.
            foreach (NewEarnPopup label in host.FindAll<NewEarnPopup>(inactive: true))
            {
                label.FastDestroy();
            }
        }
    }
}
