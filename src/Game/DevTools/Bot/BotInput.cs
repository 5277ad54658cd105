/*
 * Plays a tap as a timed row of touch states: down, hold, up and then none. Each of the first
 * three is stored and raised as a BotInputEvent, so the game can either read the properties or
 * listen. Cells are turned into positions through a table that is rebuilt on every
 * LevelLoadedEvent, so the instance must exist before the level loads. Taps are carried out only
 * while the bot's mode is Playing and input is enabled.
 */
using TavinWendle;

namespace Automator;

/// <summary>
/// The bot's finger. Its places are never pixels: over the board they count in the board's own units, on a source of
/// pieces in the world, and whoever asks takes them as they are.
/// </summary>
public sealed class BotInput
{
    private const float Short = 0.01f;
    private const float Long = 0.05f;

    private Dictionary<CellPoint, Vector2> m_cells = [];
    private BotTouchState m_touchState;
    private Vector2 m_mousePosition;

    public BotInput() => EventDispatcher.Instance.AddListener<LevelLoadedEvent>(OnLevelLoaded);

    public static BotInput Instance => RunningGame.Single<BotInput>();

    public Vector3 MousePosition => new(m_mousePosition, 0);

    public BotTouchState TouchState => m_touchState;

    /// <summary>
    /// Only the hold counts as a touch; down and up show in TouchState alone.
    /// </summary>
    public int TouchCount => m_touchState == BotTouchState.Hold ? 1 : 0;

    private static bool IsPlaying => Bot.Instance.Mode == BotMode.Playing;

    public void Destroy() => EventDispatcher.Instance.RemoveListener<LevelLoadedEvent>(OnLevelLoaded);

    /// <summary>
    /// A cell outside the table throws KeyNotFoundException, and so does any cell before a level
    /// has filled it.
    /// </summary>
    public void TapToCell(CellPoint cell) => Tap(m_cells[cell]);

    public void Tap(Vector2 position)
    {
        if (IsPlaying)
        {
            Tap(position, region: null);
        }
    }

    /// <summary>The tag tells the places of a shelf apart.</summary>
    public void TapToPieceDragSource(PieceDragSource src, int tag)
    {
        if (!IsPlaying)
        {
            return;
        }
        // A null from FindRegion, whether the region is absent or the source has none to tap, ends
        // in this exception. The switch itself throws for a source it doesn't list.
        RegionForPiece region = FindRegion(src, tag) ?? throw new InvalidOperationException($"Can't find PieceDragSource instance: {src}");
        Vector3 place = region.Host.Position;
        Tap(new Vector2(place.X, place.Y), region);
    }

    private static RegionForPiece? FindRegion(PieceDragSource source, int tag) => source switch
    {
        PieceDragSource.Storage or PieceDragSource.Helipad => Scene.FindAll<RegionForPiece>().FirstOrDefault(one => one.DragSource == source),
        PieceDragSource.Shop or PieceDragSource.Inventory => Scene.FindAll<RegionForPiece>().FirstOrDefault(one => one.DragSource == source && one.Tag == tag),
        PieceDragSource.Respawn or PieceDragSource.RespawnLevitation or PieceDragSource.OpenChest => null,
        _ => throw new ArgumentOutOfRangeException("src", source, "nobody can tap there"),
    };

    private void Tap(Vector2 position, RegionForPiece? region)
    {
        if (!InputController.Instance.InputEnabled)
        {
            Log.Error("Bot: Can't click because InputController.Instance.InputEnabled == false");
            return;
        }
        m_touchState = BotTouchState.None;
        m_mousePosition = position;
        // Counted from the call, down comes at 0.01, hold at 0.02, up at 0.03 and none at 0.08.
        // The method returns long before that.
        Tweens.Sequence()
            .Delay(Short).Then(() =>
            {
                Tell(BotTouchState.Down, position);
                // The region is checked again at each step, since it may have gone since the tap
                // began.
                region.OrNone()?.EmulateMouseDown(MousePosition);
            })
            .Delay(Short).Then(() => Tell(BotTouchState.Hold, position))
            .Delay(Short).Then(() =>
            {
                Tell(BotTouchState.Up, position);
                region.OrNone()?.EmulateMouseUp(MousePosition);
            })
            .Delay(Long).Then(() => m_touchState = BotTouchState.None);
    }

    private void Tell(BotTouchState state, Vector2 position)
    {
        // Set before the event is raised, so a listener that reads TouchState or TouchCount finds
        // the same state as in the message.
        m_touchState = state;
        EventDispatcher.Instance.Raise(new BotInputEvent { BotTouchState = state, Position = position });
    }

    private void OnLevelLoaded(LevelLoadedEvent e)
    {
        // Emptied before the board is looked for, so a scene without one keeps no positions of the
        // level before.
        m_cells = [];
        if (Scene.Find<GameBoardRenderer>() is not { } board || Scene.Find<GameBoardSettings>() is not { } settings)
        {
            return;
        }
        // A field 6 wide and 5 high gives 30 entries, from (0, 0) to (5, 4).
        for (int x = 0; x < settings.FieldWidth; x++)
        {
            for (int y = 0; y < settings.FieldHeight; y++)
            {
                m_cells[new CellPoint(x, y)] = board.GetCellPositionInUnits(new CellPoint(x, y));
            }
        }
    }
}
