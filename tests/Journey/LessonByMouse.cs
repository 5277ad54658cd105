namespace TavinWendle.Journey;

/// <summary>How somebody takes a lesson.</summary>
public enum Manner
{
    DoesWhatIsShown,
    PutsPiecesElsewhere,
    ClosesEveryWindow,
    TapsOnAtOnce,
}

/// <summary>Listens to the speakers of a lesson, and does with the mouse what the hand shows, or whatever else is open to him.</summary>
public sealed class LessonByMouse(HeadlessGame game, Manner manner = Manner.DoesWhatIsShown)
{
    private const float Near = 30;

    private readonly Mouse m_mouse = new(game);
    private readonly LevelByMouse m_level = new(game);
    private readonly Random m_random = new(11);

    public static TutorialGeneric? Lesson => GameManager.Instance.TutorialController?.GetCurrentTutorial();

    /// <summary>Somebody speaks, or the hand may point somewhere.</summary>
    public static bool IsOn => Lesson is { IsWorks: true } || DialogsController.Instance.GetDialogs<TextBober>().Count > 0;

    private static GameBoard Board => GameManager.Instance.GameBoard;

    /// <summary>Where nobody speaks or points, the next piece goes to the best cell that is open.</summary>
    public void Act()
    {
        if (DialogsController.Instance.GetLastDialog() is DialogGeneric2 window && (manner == Manner.ClosesEveryWindow || IsForeign(window))
            && window.GetCloseButton() is { Host.IsActive: true } close)
        {
            m_mouse.Click(close);
        }
        else if (DialogsController.Instance.GetDialogs<TextBober>().FirstOrDefault() is { } bubble)
        {
            if (bubble is { CurrentDialogState: not DialogState.StartShowAnimation, IsOnWayOut: false })
            {
                m_mouse.Click(bubble.Buble);
            }
        }
        else if (DialogsController.Instance.GetDialogs<TutorialBober>().FirstOrDefault() is { } welcome)
        {
            // His last click may have come before the words could go, and they go now.
            if (!welcome.IsOnWayOut)
            {
                m_mouse.Click(welcome.Buble);
            }
        }
        else if (DialogsController.Instance.GetDialogs<DialogMessageBox>().FirstOrDefault() is { } box)
        {
            m_mouse.Click(box.Host.FindAll<Button>().Last());
        }
        else if (Scene.Find<TutorialArrow>()?.Host.Parent is { } target && (target.GetComponent<InventoryItem>() ?? (Component?)target.GetComponent<Button>()) is { } wanted
            && (wanted is InventoryItem || Mouse.Find(wanted.Host.Position) is not null))
        {
            m_mouse.Click(wanted);
        }
        else if (manner == Manner.PutsPiecesElsewhere && Board.Respawn is { IsTouchEnabled: true } && m_level.NextPiece is not null && m_level.FindCells() is { Count: > 1 } cells)
        {
            m_level.Drop(cells[m_random.Next(cells.Count)]);
        }
        else if (Scene.Find<TutorialHandController>() is { IsShown: true } hand)
        {
            Follow(hand);
        }
        else if (Board.Respawn is { IsTouchEnabled: true } && m_level.NextPiece is not null && m_level.FindCells().Count > 0)
        {
            new CarefulPlayer { HasBasket = false }.Move(m_level);
        }
    }

    /// <summary>A shop or his friends, opened by himself, and not the shop to which the lesson leads. That is known once it stands.</summary>
    private static bool IsForeign(DialogGeneric2 window) => window is DialogShop or DialogMerryBand && window.CurrentDialogState == DialogState.Displayed && Scene.Find<TutorialArrow>()?.Host.IsBelow(window.Host) != true;

    private void Follow(TutorialHandController hand)
    {
        bool isBasket = Board.Storage.OrNone() is { } storage && DistanceTo(storage, hand.FinishPoint) < Near;
        bool isPieceThere = ((List<RegionForPiece?>)[Board.Respawn, Board.Storage, .. Board.GetInventoryItems()])
            .Exists(region => region.Exists() && region.GetContainedPiece() is not null && DistanceTo(region, hand.StartPoint) < Near);
        if (isPieceThere)
        {
            Wishes.Forget();
            Wishes.Add(Board, isBasket ? null : Board.GetComponent<UserInput>()!.FindCell(Camera.Main.ToScreen(new Vector3(hand.FinishPoint, 0))), "a drag as shown");
            m_mouse.Drag(new Vector3(hand.StartPoint, 0), new Vector3(hand.FinishPoint, 0));
        }
    }

    private static float DistanceTo(RegionForPiece region, Vector2 place) =>
        Vector2.Distance(place, new Vector2(region.Host.Position.X, region.Host.Position.Y));
}
