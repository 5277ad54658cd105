namespace TavinWendle;

/// <summary>The ground of the board, and how its first pieces come in.</summary>
internal sealed class BoardGround(GameBoardRenderer board)
{
    private const float DepthOfCellBack = -1;
    private const float HalfOfFrame = 12;
    private const float SecondsAfterLastPiece = 0.5f;
    private const float SecondsOfPunch = 1.4f;
    private const float ScaleBeforePunch = 0.6f;
    private const int FewPieces = 15;

    private readonly Dictionary<CellPoint, SceneObject> m_cells = [];
    private readonly List<SceneObject> m_holes = [];
    private bool m_isShowAllPieces;

    public void Draw()
    {
        if (board.UnitTestMode)
        {
            return;
        }
        PieceType[,] matrix = board.CurrentGameBoard.GetLogicMatrixClone();
        foreach (SceneObject cell in m_cells.Values)
        {
            cell.GetComponent<CellBack>()!.FastDestroy();
        }
        m_cells.Clear();
        for (int y = matrix.GetLength(1) - 1; y >= 0; y--)
        {
            for (int x = 0; x < matrix.GetLength(0); x++)
            {
                DrawCell(new CellPoint(x, y), matrix);
            }
        }
        FillHoles(matrix);
        if (board.PreviewMode)
        {
            return;
        }
        if (Scene.Find<SceneTransition>() is { IsLoadedFromGameBoard: true })
        {
            m_isShowAllPieces = true;
            board.Run(TellThatPiecesStand(SecondsAfterLastPiece));
        }
        else
        {
            HidePieces();
            DropPiecesIn();
        }
    }

    /// <summary>The ground of a cell; there is none under a wall.</summary>
    public SceneObject? GetCellObject(CellPoint point, PieceType[,] matrix)
    {
        if (matrix[point.x, point.y] == PieceType.Wall)
        {
            return null;
        }
        SceneObject template = GameBoardRenderer.Template("Cells/GameboardCell");
        SceneObject cell = Pool.Of(template).Take();
        CellBack back = cell.GetComponent<CellBack>()!;
        back.Prefab = template;
        back.Light = 1;
        back.SetSkinAndCrack(point.x, point.y, matrix);
        return cell;
    }

    /// <summary>Draws the frame anew around the cells that are left.</summary>
    public void DrawEdges()
    {
        PieceType[,] matrix = board.CurrentGameBoard.GetLogicMatrixClone();
        foreach ((CellPoint point, SceneObject cell) in m_cells)
        {
            cell.GetComponent<CellBack>()!.SetSkinAndCrack(point.x, point.y, matrix);
        }
        FillHoles(matrix);
    }

    /// <summary>Hides the pieces until they drop in.</summary>
    public void HidePieces()
    {
        foreach ((CellPoint point, Piece piece) in board.Pieces)
        {
            Hide(piece);
            CascadeOpacity.SetForUi(piece.Host, 0);
            board.RemoveFilledCell(point, false);
        }
    }

    /// <summary>The pieces pop up one after the other, in any order.</summary>
    public void DropPiecesIn()
    {
        m_isShowAllPieces = true;
        float step = board.Pieces.Count <= FewPieces ? 0.07f : 0.032f;
        float delay = 0;
        foreach (CellPoint point in board.Pieces.Keys.ToArray().Shuffle())
        {
            Piece piece = board.Pieces[point];
            Hide(piece);
            Vector3 targetScale = piece.Host.Scale;
            piece.Host.Scale = new Vector3(ScaleBeforePunch);
            board.PiecePunchAnimation(piece, point, delay, SecondsOfPunch, targetScale);
            delay += step;
        }
        board.Run(TellThatPiecesStand(delay + SecondsAfterLastPiece));
    }

    public void OnDialogChanged(DialogChangedStateEvent e)
    {
        if (!m_isShowAllPieces && e.Self is DialogGeneric2 { CurrentDialogState: DialogState.EndHideAnimation })
        {
            DropPiecesIn();
        }
    }

    private void DrawCell(CellPoint point, PieceType[,] matrix)
    {
        if (GetCellObject(point, matrix) is not { } cell)
        {
            return;
        }
        cell.Name = $"Cell {m_cells.Count + 1} [{point.x},{point.y}]";
        m_cells.Add(point, cell);
        cell.SetParent(board.Host, keepPlace: true);
        Vector3 origin = board.Host.Position;
        Vector2 size = board.CurrentGameBoardSettings.SizeOfOneCell;
        cell.Position = new Vector3(origin.X + (point.x * (int)size.X), origin.Y + (point.y * (int)size.Y), board.GetZOrderForCell(point) + DepthOfCellBack);
        cell.GetComponent<CellBack>()!.CellPoint = point;
        board.AddSelectedCell(point, hideWithoutAnimation: true)?.SetParent(cell, keepPlace: true);
    }

    /// <summary>Something of the land lies in a hole with cells all around it, or it would look like one of them. Neighbours differ.</summary>
    private void FillHoles(PieceType[,] matrix)
    {
        m_holes.ForEach(static hole => Pool.GiveBack(hole));
        m_holes.Clear();
        List<CellPoint> holes = FindHoles(matrix);
        foreach (CellPoint point in holes)
        {
            string look = (point.x + point.y) % 2 == 0 ? "Cells/HoleGround" : "Cells/OtherHoleGround";
            SceneObject hole = board.InstantiatePrefabOnTheField(GameBoardRenderer.Template(look), point.x, point.y, board.GetZOrderForCell(point) + DepthOfCellBack);
            hole.Scale = new Vector3(point.x % 2 == 0 ? 1 : -1, 1, 1);
            m_holes.Add(hole);
        }
        // A building that the level helps stands in such a place itself.
        if (board.CurrentGameBoard.Level.LevelConfig.GameBoardBuildingDef is null)
        {
            foreach ((int number, (CellPoint from, CellPoint to)) in Notches.Of(matrix, holes).Index())
            {
                m_holes.Add(FillNotch(from, to, number % 2 == 0 ? "Cells/NotchSight" : "Cells/OtherNotchSight"));
            }
        }
    }

    private SceneObject FillNotch(CellPoint from, CellPoint to, string look)
    {
        SceneObject sight = board.InstantiatePrefabOnTheField(GameBoardRenderer.Template(look), from.x, from.y, board.GetZOrderForCell(from) + DepthOfCellBack);
        GameBoardSettings settings = board.CurrentGameBoardSettings;
        // In a corner the frame lies on one side only.
        float outwards = (to.x == settings.FieldWidth - 1 ? HalfOfFrame : 0) - (from.x == 0 ? HalfOfFrame : 0);
        sight.LocalPosition += new Vector3((new Vector2(to.x - from.x, to.y - from.y) * settings.SizeOfOneCell / 2) + new Vector2(outwards, 0), 0);
        sight.Scale = new Vector3(from.x + to.x < settings.FieldWidth ? 1 : -1, 1, 1);
        return sight;
    }

    /// <summary>Gaps that don't lead out of the board.</summary>
    internal static List<CellPoint> FindHoles(PieceType[,] matrix)
    {
        (int width, int height) = (matrix.GetLength(0), matrix.GetLength(1));
        List<CellPoint> gaps = [.. BoardCells.Of(matrix)];
        gaps.RemoveAll(gap => matrix[gap.x, gap.y] != PieceType.Wall);
        Queue<CellPoint> open = new(gaps.Where(gap => gap.x == 0 || gap.y == 0 || gap.x == width - 1 || gap.y == height - 1));
        while (open.TryDequeue(out CellPoint outside))
        {
            gaps.Remove(outside);
            gaps.Where(gap => Math.Abs(gap.x - outside.x) + Math.Abs(gap.y - outside.y) == 1 && !open.Contains(gap)).ToList().ForEach(open.Enqueue);
        }
        return gaps;
    }

    private static void Hide(Piece piece) => CascadeOpacity.AnimateSprite(piece.Host, 0, 0, 0, Ease.Linear, includeInactive: false);

    /// <summary>On a slow machine, and while time runs fast, the pieces stand before the panels. Play begins with both.</summary>
    private IEnumerable<Wait> TellThatPiecesStand(float seconds)
    {
        yield return Wait.Seconds(seconds);
        while (Scene.Find<Loader>() is { IsSetUp: false })
        {
            yield return Wait.Frame;
        }
        EventDispatcher.Instance.Raise(new SpawnPiecesAnimationEnd());
    }
}
