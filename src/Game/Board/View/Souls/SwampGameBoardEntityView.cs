/*
 * Draws one swamp cell as mud, bubbles, one edge pattern and up to four corner banks, all picked
 * by which neighbouring cells also hold a swamp. UpdateView turns the neighbours into an anchor,
 * and UpdateAnchor then brings in the pattern of that anchor and takes out the others. This runs
 * for a whole layer through UpdateAll, or for a single cell when one of two board events arrives.
 * Tweens of the mud are keyed to the view and those of an edge to the edge's own object, so
 * stopping one leaves the other running.
 */
namespace TavinWendle;

/// <summary>One cell of a swamp. Its edges show where the swamp goes on.</summary>
public class SwampGameBoardEntityView : GameBoardEntityView, IPoolItem
{
    private const float SecondsToFade = 0.5f;
    private const float SecondsOfLastBubbles = 0.3f;
    private const int SwampLayer = 1;
    private const float DepthOfPattern = -0.1f;

    private static readonly Look[] s_usualLooks = [Look.Plain];
    /// <summary>
    /// Read by the index of a bank, so the order must match Banks, and Banks may hold no more than
    /// four. Positive y is up.
    /// </summary>
    private static readonly (int X, int Y)[] s_corners = [(1, 1), (1, -1), (-1, -1), (-1, 1)];

    private readonly Dictionary<SwampRelativeAnchor, SpriteRenderer> m_cachedPatterns = [];

    [Required, Doc("The mud.")]
    public SpriteRenderer SwampSprite { get; set; } = null!;

    [Doc("Bubbles.")]
    public List<ParticleSystem> SwampParticles { get; set; } = [];

    [Doc("One edge for each place in a swamp, named like it.")]
    public List<SpriteRenderer> Patterns { get; set; } = [];

    [Doc("The bank at each corner, where land reaches into a bend of the swamp: above on the right first, then clockwise.")]
    public List<SpriteRenderer> Banks { get; set; } = [];

    [Doc("Other pictures for them.")]
    public List<SwampRelativeAnchorSprites> SwampRelativeAnchorSprites { get; set; } = [];

    /// <summary>Draws the edges of all swamps of a layer anew.</summary>
    public static void UpdateAll(GameBoardRenderer board, int layer, bool isAnimate)
    {
        // Neighbours are sought in this dictionary alone, so a swamp on another layer counts as
        // land. A view of another class is not redrawn but still counts as a neighbour.
        Dictionary<CellPoint, GameBoardEntityView> swamps = board.GetSoulsGraphicsForSoulType<SwampBlockerCellModifierSoul>(layer);
        foreach ((CellPoint cell, GameBoardEntityView view) in swamps)
        {
            (view as SwampGameBoardEntityView)?.UpdateView(swamps, cell, isAnimate);
        }
    }

    /// <summary>
    /// Starts the fade and returns its length in seconds; the view itself stays in place. A spawn
    /// fade that still runs is stopped first, or both would write the alpha of the mud.
    /// </summary>
    public virtual float AnimateHide(Piece? currentPiece)
    {
        Tweens.Kill(this);
        Tweens.Sequence(this).Then(SwampSprite.FadeTo(0, SecondsToFade));
        // No edge is to take over, so the patterns are hidden by force: they fade out themselves
        // instead of waiting for a new one to cover them.
        UpdateAnchor(SwampRelativeAnchor.NONE, true, true);
        Banks.ForEach(static bank => bank.Host.Active = false);
        foreach (ParticleSystem bubbles in SwampParticles)
        {
            bubbles.Stop();
            ParticleSystemUtils.SetLifeTime(bubbles, SecondsOfLastBubbles);
        }
        // Takes back the swamp look that Cover gave the piece.
        currentPiece?.SpriteRendererGroup.ResetCustomMaterials();
        return SecondsToFade;
    }

    public virtual float AnimateSpawn(Piece? currentPiece)
    {
        // OnEnabled leaves the mud opaque, so it has to be cleared before it can fade in.
        SwampSprite.Alpha = 0;
        Tweens.Kill(this);
        Tweens.Sequence(this).Then(SwampSprite.FadeTo(1, SecondsToFade));
        SwampParticles.ForEach(static bubbles => bubbles.Play());
        Cover(currentPiece);
        return SecondsToFade;
    }

    public virtual void UpdateView(Dictionary<CellPoint, GameBoardEntityView> swampEntities, CellPoint currentPoint, bool isAnimate)
    {
        // The last match wins, in order of the enum's values. A cell with swamp only to the right
        // and left matches MR (15) and then ML (17), so ML is kept; only above and below gives MT.
        // A cell without neighbours ends as CC, which falls into the default arm of IsSwampAnchor.
        SwampRelativeAnchor found = SwampRelativeAnchor.NONE;
        foreach (SwampRelativeAnchor anchor in Enum.GetValues<SwampRelativeAnchor>())
        {
            if (IsSwampAnchor(anchor, Has(1, 0), Has(-1, 0), Has(0, 1), Has(0, -1)))
            {
                found = anchor;
            }
        }
        UpdateAnchor(found, false, isAnimate);
        for (int i = 0; i < Banks.Count; i++)
        {
            (int x, int y) = s_corners[i];
            // A bank shows where both sides are swamp but the diagonal between them is not. For
            // cell (4, 4) with swamp at (5, 4) and (4, 5) but none at (5, 5), bank 0 is on.
            Banks[i].Host.Active = Has(x, 0) && Has(0, y) && !Has(x, y);
        }
        // Looked up at each update, because another piece may stand on the cell by now.
        Cover(GameManager.Instance.GameBoardRenderer.GetPieceAt(currentPoint));

        bool Has(int x, int y) => swampEntities.ContainsKey(new CellPoint(currentPoint.x + x, currentPoint.y + y));
    }

    public virtual void UpdateAnchor(SwampRelativeAnchor swampAnchor, bool isForceHide, bool isAnimate)
    {
        foreach ((SwampRelativeAnchor anchor, SpriteRenderer pattern) in m_cachedPatterns)
        {
            if (anchor != swampAnchor)
            {
                Hide(pattern, isForceHide, isAnimate);
            }
            else if (!pattern.Host.Active)
            {
                Show(pattern, anchor, isAnimate);
            }
            else
            {
                // An edge stays active while its Hide still runs, so this one may be on its way
                // out. Stopping that tween keeps it, and the full alpha makes up for a fade cut
                // short.
                Tweens.Kill(pattern.Host);
                pattern.Alpha = 1;
            }
        }
    }

    /// <summary>The swamp goes on to exactly these sides.</summary>
    public virtual bool IsSwampAnchor(SwampRelativeAnchor anchor, bool isHasRight, bool isHasLeft, bool isHasTop, bool isHasBottom) =>
        (isHasRight, isHasLeft, isHasTop, isHasBottom) == anchor switch
        {
            SwampRelativeAnchor.L => (true, false, true, true),
            SwampRelativeAnchor.C => (true, true, true, true),
            SwampRelativeAnchor.R => (false, true, true, true),
            SwampRelativeAnchor.TL => (true, false, false, true),
            SwampRelativeAnchor.TC => (true, true, false, true),
            SwampRelativeAnchor.TR => (false, true, false, true),
            SwampRelativeAnchor.BL => (true, false, true, false),
            SwampRelativeAnchor.BC => (true, true, true, false),
            SwampRelativeAnchor.BR => (false, true, true, false),
            SwampRelativeAnchor.CR => (false, true, false, false),
            SwampRelativeAnchor.CL => (true, false, false, false),
            SwampRelativeAnchor.CT => (false, false, false, true),
            SwampRelativeAnchor.CB => (false, false, true, false),
            SwampRelativeAnchor.MR or SwampRelativeAnchor.ML => (true, true, false, false),
            SwampRelativeAnchor.MB or SwampRelativeAnchor.MT => (false, false, true, true),
            _ => (false, false, false, false),
        }
        && anchor != SwampRelativeAnchor.NONE;

    /// <summary>
    /// The first entry that matches is used. Null, from no entry or from one without pictures, lets
    /// Show keep the sprite that the pattern has.
    /// </summary>
    public virtual Sprite? GetRandomSpriteForAnchor(SwampRelativeAnchor anchor) =>
        SwampRelativeAnchorSprites.Find(entry => entry.Anchors.Contains($"{anchor};"))?.GetRandomSprite();

    /// <summary>
    /// A view from the pool may still have edges on from its last use. Left on, they would take the
    /// branch for active patterns in UpdateAnchor and miss the new picture and fade that Show
    /// gives.
    /// </summary>
    public void OnFastInstantiate()
    {
        foreach (SpriteRenderer pattern in m_cachedPatterns.Values)
        {
            pattern.Host.Active = false;
        }
        Banks.ForEach(static bank => bank.Host.Active = false);
    }

    public void OnFastDestroy() => Tweens.Kill(this);

    protected override void OnCreated()
    {
        foreach (SpriteRenderer pattern in Patterns)
        {
            // The object's name is the key, so each pattern needs the name of an anchor, and no
            // two may share one: Add throws on a duplicate.
            m_cachedPatterns.Add(EnumUtils.ParseEnum<SwampRelativeAnchor>(pattern.Host.Name), pattern);
        }
    }

    protected override void OnEnabled()
    {
        // An earlier AnimateHide may have left the mud at 0.
        SwampSprite.Alpha = 1;
        this.HearWhileOn<SyncLogicAndViewCompleteEvent>(OnSyncLogicAndViewCompleteEventHandler);
        this.HearWhileOn<SpawnPiecesAnimationEnd>(OnSpawnPiecesAnimationEndEventHandler);
    }

    private void OnSyncLogicAndViewCompleteEventHandler(SyncLogicAndViewCompleteEvent e) => UpdateSelf(false);

    private void OnSpawnPiecesAnimationEndEventHandler(SpawnPiecesAnimationEnd e) => UpdateSelf(true);

    private void UpdateSelf(bool isAnimate)
    {
        // The view does not know its own cell, so it searches the layer for itself. If it is not
        // listed, nothing changes.
        Dictionary<CellPoint, GameBoardEntityView> swamps =
            GameManager.Instance.GameBoardRenderer.GetSoulsGraphicsForSoulType<SwampBlockerCellModifierSoul>(SwampLayer);
        foreach ((CellPoint cell, GameBoardEntityView view) in swamps)
        {
            if (view == this)
            {
                UpdateView(swamps, cell, isAnimate);
            }
        }
    }

    private void Show(SpriteRenderer pattern, SwampRelativeAnchor anchor, bool isAnimate)
    {
        SceneObject edge = pattern.Host;
        // Lifts the arriving edge off depth 0, where Hide puts the leaving ones, as both can be
        // visible during a change.
        edge.LocalPosition = edge.LocalPosition with { Z = DepthOfPattern };
        pattern.Sprite = GetRandomSpriteForAnchor(anchor) ?? pattern.Sprite;
        edge.Active = true;
        // Ends a Hide still under way, which would otherwise switch the edge off after it was
        // shown.
        Tweens.Kill(edge);
        pattern.Alpha = isAnimate ? 0 : 1;
        if (isAnimate)
        {
            Tweens.Sequence(edge).Then(pattern.FadeTo(1, SecondsToFade));
        }
    }

    private static void Hide(SpriteRenderer pattern, bool isForceHide, bool isAnimate)
    {
        SceneObject edge = pattern.Host;
        if (!edge.Active)
        {
            return;
        }
        edge.LocalPosition = edge.LocalPosition with { Z = 0 };
        Tweens.Kill(edge);
        if (!isAnimate)
        {
            edge.Active = false;
            return;
        }
        Sequence hiding = Tweens.Sequence(edge);
        // A forced hide fades the edge. Otherwise the edge stays as it is for the 0.5 seconds in
        // which its successor fades in, so no gap shows between them, and then goes off at once.
        if (isForceHide)
        {
            hiding.Then(pattern.FadeTo(0, SecondsToFade));
        }
        else
        {
            hiding.Delay(SecondsToFade);
        }
        hiding.OnEnd(() => edge.Active = false);
    }

    private static void Cover(Piece? piece) => piece?.SpriteRendererGroup.SetCustomMaterial(Look.Swamp, s_usualLooks);
}
