using TavinWendle.Tests.GameplayUi;

namespace TavinWendle.Tests.Tutorials;

/// <summary>
/// Whatever the words, the hand and the glowing cells of a lesson mean looks as it would if nothing were dimmed. An empty cell that takes no tap doesn't.
/// </summary>
public class LitLessonTests
{
    private const int MostActions = 60;
    private const int HalfPatch = 6;
    private const double Bright = 0.9;

    /// <summary>What the first words of these lessons are about, if they don't lead to it themselves.</summary>
    private static readonly Dictionary<string, CellPoint> s_subjects = new()
    {
        ["1"] = new(2, 1), ["7"] = new(2, 4), ["12"] = new(0, 2), ["14"] = new(0, 0), ["27"] = new(1, 4), ["w2-15"] = new(2, 3), ["w4-12"] = new(0, 2), ["w5-2"] = new(5, 1), ["w5-10"] = new(3, 4), ["w7-4"] = new(1, 1),
    };

    /// <summary>In a lower window there is little room above the field. There these lessons light it up to its upper edge.</summary>
    private static readonly string[] s_high = ["21", "34", "w4-12"];

    public static TheoryData<string, bool> Levels =>
        [.. LessonTests.Levels.Select(static row => (row.Data, false)), .. s_high.Select(static level => (level, true))];

    [Theory]
    [MemberData(nameof(Levels))]
    public void What_a_lesson_means_is_bright_and_no_cell_is_that_would_be_tapped_in_vain(string level, bool isWindowLow)
    {
        using Pupil pupil = new(level, isSeen: true);
        if (isWindowLow)
        {
            Screen.Resize(552, 880);
        }
        bool isFirst = true;
        for (int actions = 0; actions < MostActions && Pupil.IsLevelOn && LessonByMouse.Lesson is not { IsWorks: false }; actions++)
        {
            WatchWordsCome(pupil, seconds: 2.5);
            pupil.Game.Until(static () => InputController.Instance.InputEnabled);
            if (IsSomebodySpeaking)
            {
                pupil.Game.Seconds(0.3);
                List<Vector2> meant = FindMeant();
                if (isFirst && s_subjects.TryGetValue(level, out CellPoint subject))
                {
                    meant.Add(PlaceOf(subject));
                }
                if (isFirst && Scene.Find<GameBoardBuilding>() is { } building)
                {
                    meant.Add(building.BarPoint.Position.AsVector2());
                }
                isFirst = false;
                CheckLight(pupil, meant);
                CheckPieces();
                CheckSpeaker();
            }
            else if (Pupil.IsLevelOn && !Pupil.IsPieceFloating)
            {
                CheckClosedCells(pupil);
            }
            pupil.Act();
        }
    }

    /// <summary>He would plan his next moves there, though no acorn lies ready.</summary>
    [Fact]
    public void After_the_first_oak_no_cell_looks_open_until_the_next_acorn_comes()
    {
        using Pupil pupil = new("1", isSeen: true);
        CellPoint cell = new(2, 3);
        pupil.Listen();
        double bright = BrightnessAt(pupil.Look(), PlaceOf(cell));
        while (PlayedLevel.Board.LogicProcessor.FindAllCellWithObjectOfType(PieceType.A2).Count == 0)
        {
            pupil.Act();
        }
        pupil.Picture();
        Assert.InRange(BrightnessAt(pupil.Look(), PlaceOf(cell)), 0, Bright * bright);
        pupil.Game.Until(static () => IsSomebodySpeaking);
        pupil.Picture();
        Assert.InRange(BrightnessAt(pupil.Look(), PlaceOf(cell)), 0, Bright * bright);
    }

    /// <summary>Somebody is about to speak of the helper that has just come, and to leave only some of the cells open.</summary>
    [Theory]
    [InlineData("5", PieceType.Crystal)]
    [InlineData("7", PieceType.Saw)]
    [InlineData("13", PieceType.Helicopter)]
    public void No_cell_glows_for_a_new_helper_that_will_be_closed_in_a_moment(string level, PieceType helper)
    {
        using Pupil pupil = new(level);
        while (PlayedLevel.Board.Respawn!.GetContainedPieceType() != helper)
        {
            if (!PlayedLevel.Board.GameBoardRenderer!.GetComponent<UserInput>()!.IsAnythingShown)
            {
                pupil.Act();
            }
            pupil.Game.Frame();
        }
        HashSet<CellPoint> lit = [];
        while (TutorialMessage.FindOpen() is not { CurrentDialogState: DialogState.Displayed })
        {
            lit.UnionWith(PlayedLevel.Board.GameBoardRenderer!.TutorialCellsController!.Lit);
            pupil.Game.Frame();
        }
        pupil.Game.Seconds(0.5);

        Assert.All(lit, static cell => Assert.False(PlayedLevel.Board.IsCellLocked(cell)));
    }

    /// <summary>Whoever reads them taps at once what is bright by then.</summary>
    private static void WatchWordsCome(Pupil pupil, double seconds)
    {
        bool wereThere = TutorialMessage.FindOpen() is not null;
        for (double end = Clock.Time + seconds; Clock.Time < end; pupil.Game.Frame())
        {
            if (!wereThere && TutorialMessage.FindOpen() is { CurrentDialogState: DialogState.Displayed })
            {
                wereThere = true;
                CheckLight(pupil, []);
            }
        }
    }

    private static bool IsSomebodySpeaking => Pupil.IsLevelOn && DialogsController.Instance.GetLastDialog() is { CurrentDialogState: DialogState.Displayed } and (TutorialMessage or TextBober or TutorialBober);

    private static List<Vector2> FindMeant()
    {
        List<Vector2> meant = [.. Scene.FindAll<TutorialCell>().Select(static mark => mark.Host.Position.AsVector2())];
        if (Scene.Find<TutorialHandController>() is { IsShown: true } hand)
        {
            meant.AddRange([hand.StartPoint, hand.FinishPoint]);
        }
        return meant;
    }

    private static Vector2 PlaceOf(CellPoint cell) => GameManager.Instance.GameBoard.GameBoardRenderer!.GetCellWorldPositionInUnits(cell);

    private static void CheckLight(Pupil pupil, List<Vector2> places)
    {
        // The hand moves from one look to the next.
        SpriteRenderer[] hand = [.. Scene.Find<TutorialHandController>()?.Host.FindAll<SpriteRenderer>() ?? []];
        Array.ForEach(hand, static part => part.Enabled = false);
        byte[] dimmed = pupil.Look();
        CanvasGroup? sheet = Scene.Find<TutorialMessageAnimation>()?.MaskGroup;
        SceneObject? shadow = Scene.FindTagged("ShadowDialog");
        sheet?.Alpha = 0;
        shadow?.Active = false;
        byte[] clear = pupil.Look();
        sheet?.Alpha = 1;
        shadow?.Active = true;
        Array.ForEach(hand, static part => part.Enabled = true);
        List<string> dark = [.. places.Where(place => BrightnessAt(dimmed, place) < Bright * BrightnessAt(clear, place)).Select(static place => $"{place}")];
        Assert.True(dark.Count == 0, $"dark at step {LessonByMouse.Lesson?.GetStep()}: {string.Join(", ", dark)}");
        if (TutorialMessage.FindOpen() is { Speech: var speech })
        {
            GameBoard board = PlayedLevel.Board;
            CellPoint[] vain = Array.FindAll([.. BoardCells.Of(board.LogicMatrix)], cell => board.IsCellLocked(cell) && board.GetPieceAtCell(cell) == PieceType.Free && TutorialMask.IsEmpty(board, cell)
                && !Array.Exists(speech, part => part.Grow(HalfPatch).Contains(PlaceOf(cell))) && BrightnessAt(dimmed, PlaceOf(cell)) >= Bright * BrightnessAt(clear, PlaceOf(cell)));
            Assert.True(vain.Length == 0, $"bright and closed at step {LessonByMouse.Lesson?.GetStep()}: {string.Join(", ", vain)}");
        }
    }

    /// <summary>Also without words, the cells that take no tap lie in half shade.</summary>
    private static void CheckClosedCells(Pupil pupil)
    {
        GameBoard board = PlayedLevel.Board;
        CellPoint[] empty = Array.FindAll([.. BoardCells.Of(board.LogicMatrix)], cell => board.GetPieceAtCell(cell) == PieceType.Free && TutorialMask.IsEmpty(board, cell));
        CellPoint[] closed = Array.FindAll(empty, board.IsCellLocked);
        if (closed.Length > 0 && closed.Length < empty.Length)
        {
            byte[] seen = pupil.Look();
            double open = empty.Except(closed).Max(cell => BrightnessAt(seen, BesideHand(cell)));
            Assert.All(closed, cell => Assert.InRange(BrightnessAt(seen, BesideHand(cell)), 0, Bright * open));
        }

        static Vector2 BesideHand(CellPoint cell) => PlaceOf(cell) + new Vector2(-30, 30);
    }

    /// <summary>A piece that came onto the bright field later would lie unseen below its cell.</summary>
    private static void CheckPieces()
    {
        GameBoardRenderer board = GameManager.Instance.GameBoard.GameBoardRenderer!;
        string[] layers = [.. board.Host.FindAll<Piece>().SelectMany(static piece => piece.Host.FindAll<SpriteRenderer>()).Select(static part => part.Layer).Distinct()];
        Assert.True(layers.Length <= 1, $"only some pieces are bright at step {LessonByMouse.Lesson?.GetStep()}");
    }

    /// <summary>His words lie beside him or above his head, and he isn't cut off in the air.</summary>
    private static void CheckSpeaker()
    {
        const float DownToChin = 0.7f;
        const float WidthOfLine = 30;
        if ((Scene.Find<TutorialBober>()?.Girl.Host ?? Scene.Find<TextBober>()?.Girl.Host) is { } girl)
        {
            Rect figure = BoxOf(girl);
            Assert.True(figure.Intersect(CameraUtils.CameraViewRect).Height >= DownToChin * figure.Height, $"he speaks without a mouth at step {LessonByMouse.Lesson?.GetStep()}");
        }
        if (TutorialMessage.FindOpen()?.GetComponent<TutorialMessageAnimation>() is not { } message)
        {
            return;
        }
        (Rect speaker, Rect words) = (BoxOf(message.Girl), BoxOf(message.Content.Host));
        Rect covered = speaker.Intersect(words);
        Assert.True(covered.IsEmpty || covered.Width * covered.Height < speaker.Width * speaker.Height / 3, $"he hides behind his words at step {LessonByMouse.Lesson?.GetStep()}");
        Rect line = BoxOf(message.Mask1.Rim.Host);
        bool isWhole = message.Girl.GetComponent<ImageLoader>()!.TexturePath == "iconTavinStanding";
        Assert.True(isWhole || speaker.Y < CameraUtils.CameraViewRect.Y + 1 || (speaker.Y < line.Top && speaker.Y > line.Top - WidthOfLine), $"he ends in the air at step {LessonByMouse.Lesson?.GetStep()}");
    }

    private static Rect BoxOf(SceneObject thing)
    {
        Corners corners = thing.Rect!.WorldCorners();
        return Rect.Between(Vector2.Min(corners.BottomLeft.AsVector2(), corners.TopRight.AsVector2()), Vector2.Max(corners.BottomLeft.AsVector2(), corners.TopRight.AsVector2()));
    }

    private static double BrightnessAt(byte[] picture, Vector2 place)
    {
        Vector2 pixel = Camera.Main.ToScreen(new Vector3(place, 0));
        int width = (int)Screen.Size.X;
        int height = (int)Screen.Size.Y;
        long sum = 0;
        for (int y = (int)pixel.Y - HalfPatch; y <= pixel.Y + HalfPatch; y++)
        {
            for (int x = (int)pixel.X - HalfPatch; x <= pixel.X + HalfPatch; x++)
            {
                int at = 4 * (((height - 1 - Math.Clamp(y, 0, height - 1)) * width) + Math.Clamp(x, 0, width - 1));
                sum += picture[at] + picture[at + 1] + picture[at + 2];
            }
        }
        return sum;
    }
}
