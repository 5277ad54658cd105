/*
 * Judges one level in two passes: first the raw XML, then the board that the game's own code
 * builds from it. Check stops after the first pass if a name is unknown or the grids differ in
 * size, because the board could not be set up sensibly. CheckBoard fills m_level through the
 * loader it hands to HeadlessBoard, and the later steps read that field together with the shared
 * GameManager, PieceFactory and LevelsController. Findings go to the CheckedContent, tied to the
 * XML element they concern, so one run can report many faults.
 */
using System.Reflection;
using System.Xml.Linq;

namespace TavinWendle;

/// <summary>What one level must keep.</summary>
internal sealed class LevelRules(CheckedContent content, CheckedData file)
{
    /// <summary>
    /// Pieces that CheckPieces refuses among the box weights. BX is in its own list, so a box
    /// cannot yield another box.
    /// </summary>
    private static readonly PieceType[] s_notFromBoxes = [PieceType.BX, PieceType.E2, PieceType.E3];

    /// <summary>
    /// Null until the loader in CheckBoard has run. CheckRows takes its seeds and the written row
    /// from here, so it has to come after CheckBoard.
    /// </summary>
    private LevelConfig m_level = null!;

    public void Check()
    {
        // Both tests need just the XML. Because of the short circuit, the sizes of the grids are
        // compared once the names are in order.
        if (HasUnknownWords() || HasUnequalGrids())
        {
            return;
        }
        // The factory is one shared instance, so it is emptied before this level asks it for
        // pieces.
        PieceFactory.Instance.Clear();
        CheckBoard();
        // CheckRows sets up a further board for each seed, which is why it is kept for thorough
        // runs.
        if (content.IsThorough)
        {
            CheckRows();
        }
    }

    private void CheckBoard()
    {
        // The goals read below come from the shared GameManager, so what the level before left
        // there must go before the new board is set up.
        GameManager.Reset();
        LevelDefComparable name = new(file.Name);
        // The engine is global too and has to fit the world of this level before the board is
        // built. A world without map info, or without an engine of its own, gets the infinite one.
        LevelsController.ChangeLevelsEngine(MapUtils.GetMapInfo(name.World)?.LevelsControllerEngineType ?? typeof(InfiniteLevelsControllerEngine), false, false);
        using HeadlessBoard play = new(file.Name, () => m_level = LevelConfig.Load(file.Name, file.Stored));
        // Needs the board above: it reads m_level and the goals that are now in the GameManager.
        CheckGoals();
        // The pieces found in the drop sequences are handed on to LevelMixes, so this step comes
        // before it.
        List<PieceType> coming = CheckPieces(play.Board.GetComponent<RandomPiece>()!);
        foreach ((string part, string text) in new LevelMixes(m_level, play.Board, coming).FindFaults(GameManager.Instance.MissionController.GetAllMissionsWithFilter(null)))
        {
            Fault(part, text);
        }
        CheckBelts();
        CheckLesson(name, play.Board);
        LevelGoals goals = new();
        if (BoardSight.Of(play.Board, goals).IsWonByCrystal(goals))
        {
            Fault("missions", "a single crystal wins this level at once; ask for two, or also for what the missing piece is made of");
        }
        // World 0 is taken for the world of event levels.
        CheckEvent(name.World == 0);
        // The situation is a set of flags. A result of 0 means that the flag for free cells
        // without fog is not set.
        if ((play.Board.GetSituationOnField() & FieldSituation.FreeCellsWithoutFog) == 0)
        {
            Fault("field", "there is no cell for the first piece");
        }
        if (!play.Board.ValidateMatrixSize())
        {
            Fault("field", "a board has 3 to 6 cells a side");
        }
        CheckSouls(play.Board);
        CheckCountdowns(name, play.Board);
    }

    /// <summary>Each attempt has its own row of pieces, unless all are written down.</summary>
    private void CheckRows()
    {
        // True just for a sequence that exists and has no "$" in it. Without a sequence the
        // comparison is null == false, which is false, so the level's seeds are tried. A written
        // row is the same in each attempt, and one round with seed 0 will do.
        bool isWritten = m_level.FirstDropSequence?.Contains('$') == false;
        foreach (int seed in isWritten ? [0] : m_level.Seeds)
        {
            // Each seed starts from a fresh GameManager, or the goals and moves of the round
            // before would still be there.
            GameManager.Reset();
            using HeadlessBoard play = new(file.Name, () =>
            {
                LevelConfig level = LevelConfig.Load(file.Name, file.Stored);
                // Set after loading and before the board gets the level, so that nothing Load does
                // with the random numbers can shift the row that belongs to this seed.
                RandomUtils.SetSeed(seed);
                return level;
            });
            // Without a limit of moves the number passed on is 0.
            if (DealtPieces.AreDull(play.Queue, GameManager.Instance.MissionController.GetCurrentMovesLimitMission()?.CurrentValue ?? 0))
            {
                Fault("dropSequence", $"{(isWritten ? "the row" : $"the row of seed {seed}")} deals the same piece again and again");
            }
        }
    }

    /// <summary>Names of goals and obstacles without which no board can be set up.</summary>
    private bool HasUnknownWords()
    {
        bool isFaulty = false;
        // Descendants also finds the goals that obstacles inside the field carry, not just those
        // of the level.
        foreach (XElement goals in file.Source.Descendants("missions"))
        {
            foreach (string[] name in goals.Attributes().Select(static goal => goal.Name.LocalName.Split('_')))
            {
                // The |= still calls the right side once a fault is found, so one run names the
                // unknown words of all goals. An obstacle is looked up here if its word has more
                // than two letters; shorter ones count as abbreviations, which CheckTarget
                // resolves later.
                isFaulty |= IsUnknown<MissionName>(goals, "goal", name[0])
                    || (name is [nameof(MissionName.DestroySoul), { Length: > 2 } obstacle, ..] && IsUnknown<GameBoardEntityType>(goals, "obstacle", obstacle));
            }
        }
        foreach (XElement soul in file.Source.Elements("field").Descendants().Where(static one => one.Attribute("type") is { } type && Config.Factory.FindClass(type.Value) is null))
        {
            string word = soul.Attribute("type")!.Value;
            // The hint picks from the names of the PieceSoul subclasses, found by reflection, so a
            // new subclass is offered without a change here.
            content.Fault(soul, $"there is no obstacle \"{word}\"{Nearest.Hint(word, typeof(PieceSoul).Assembly.GetTypes().Where(static type => type.IsSubclassOf(typeof(PieceSoul))).Select(static type => type.Name))}");
            isFaulty = true;
        }
        return isFaulty;
    }

    /// <summary>
    /// Reports the fault itself and answers true, so that the caller need only add up the answers.
    /// Upper and lower case make no difference.
    /// </summary>
    private bool IsUnknown<T>(XElement where, string what, string word) where T : struct, Enum
    {
        if (Enum.TryParse<T>(word, ignoreCase: true, out _))
        {
            return false;
        }
        content.Fault(where, $"there is no {what} \"{word}\"{Nearest.Hint(word, Enum.GetNames<T>())}");
        return true;
    }

    /// <summary>An obstacle is a piece in the grid and a soul for the same cell. Where one of them is a cell off, that is one fault.</summary>
    private void CheckSouls(GameBoard board)
    {
        // Pieces that need a soul but have none in their cell: the piece types on the board,
        // narrowed by NeedsSoul, then the cells of each type where no soul is found.
        List<(CellPoint Cell, PieceType Piece)> alone = [.. board.LogicMatrix.Cast<PieceType>().Distinct().Where(NeedsSoul).SelectMany(type =>
            board.LogicProcessor.FindAllCellWithObjectOfType(type, board.LogicMatrix).Where(cell => board.GetSoulForCellPoint(cell) is null).Select(cell => (cell, type)))];
        XElement field = file.Source.Element("field") ?? file.Source;
        foreach ((CellPoint cell, PieceType? wanted) in board.FindLostSouls())
        {
            string name = NameOfSoul(cell);
            // Looks for a lone piece of the type that the lost soul wants. If soul_2-3 wants a
            // type that stands alone in column 2, row 4, the message ends with: did you mean
            // "soul_2-4"? Where wanted is null nothing compares equal, so right is -1 and there is
            // no hint.
            int right = alone.FindIndex(one => one.Piece == wanted);
            PieceType there = board.GetPieceAtCell(cell);
            content.Fault(field.Element(name) ?? field, (wanted is null ? $"{name} is no soul for the \"{there}\" in its cell" : $"{name} needs a \"{wanted}\" in its cell, {(there == PieceType.Free ? "which is free" : $"not the \"{there}\"")}")
                + (right < 0 ? "" : $"; did you mean \"{NameOfSoul(alone[right].Cell)}\"?"));
            if (right >= 0)
            {
                // The piece is now explained. Left in the list, it would be reported again below,
                // or be offered to the next lost soul as well.
                alone.RemoveAt(right);
            }
        }
        foreach ((CellPoint cell, PieceType piece) in alone)
        {
            content.Fault(field, $"the \"{piece}\" in column {cell.x}, row {cell.y} lacks its soul; write <{NameOfSoul(cell)} type=\"...\"/>", $"{piece}");
        }
    }

    /// <summary>
    /// Must match the element names in the level's XML, column first: column 2, row 3 gives
    /// soul_2-3.
    /// </summary>
    private static string NameOfSoul(CellPoint cell) => $"soul_{cell.x}-{cell.y}";

    /// <summary>
    /// Two types are named outright; for the rest the template decides. A piece without a template
    /// answers false here and is reported by CheckPieces.
    /// </summary>
    private static bool NeedsSoul(PieceType type) =>
        type is PieceType.E1 or PieceType.TimeBomb || PieceFactory.Instance.GetPieceAsPiece(type)?.IsObstacle == true;

    /// <summary>A lost row would leave cells that no other grid knows.</summary>
    private bool HasUnequalGrids()
    {
        (XElement Grid, string[][] Rows)[] grids = [.. file.Source.Elements("field").Elements().Where(static part => !part.HasElements)
            .Select(static grid => (grid, LevelGrid.RowsOf(grid.Value))).Where(static one => one.Item2.Length > 0)];
        (XElement Grid, string[][] Rows)[] unequal = [.. grids.Where(one => SizeOf(one.Rows) != SizeOf(grids[0].Rows))];
        // The first grid is the measure for the others. If that one has lost a row, the faults are
        // written on the rest. With no grids at all the filter has nothing to run on, so grids[0]
        // is not touched.
        Array.ForEach(unequal, one => content.Fault(one.Grid, $"{one.Grid.Name} has {SizeOf(one.Rows)} cells, but {grids[0].Grid.Name} {SizeOf(grids[0].Rows)}"));
        return unequal.Length > 0;
    }

    /// <summary>
    /// Width first, then the number of rows: 6 rows of 5 cells give "5 x 6". The same text serves
    /// for comparing and for the message.
    /// </summary>
    private static string SizeOf(string[][] rows) => $"{LevelGrid.WidthOf(rows)} x {rows.Length}";

    private void CheckGoals()
    {
        List<Mission> goals = GameManager.Instance.MissionController.GetAllMissionsWithFilter(null);
        // Running out of moves loses a plain level. With a cells killer or a special event the
        // limit must have no action of its own.
        MissionTargetAction whenOut = m_level is { CellsKillerDef: null, SpecialEventDef: null } ? MissionTargetAction.Fail : MissionTargetAction.None;
        // The moves count down, so the goal is met when 0 <= 0, and its action is what then
        // happens.
        if (!goals.Exists(goal => goal.Name == nameof(MissionName.MovesLimit)
            && goal is { TargetOperator: MissionTargetOperator.LessOrEqual, TargetValue: 0 } && goal.TargetAction == whenOut))
        {
            Fault("missions", $"a level needs the goal MovesLimit, with target 0, operator LessOrEqual and action {whenOut}");
        }
        // MovesLimit is left out because its target has to be 0, which the test for goals that are
        // met too early would report.
        foreach (Mission goal in goals.Where(static goal => goal.MissionType != MissionName.MovesLimit))
        {
            if (goal.TargetValue < 1 && goal.MissionType != MissionName.InfiniteGameEnergy)
            {
                Fault("missions", $"{goal.Name} is met before the level begins");
            }
            CheckTarget(goal, "missions");
            // On a building site that is what the parts are for.
            if (m_level.GameBoardBuildingDef is null && goal.MissionType == MissionName.Collect && goal.NamePart(2) is null && goals.Exists(static other => other.MissionType == MissionName.Build))
            {
                // The third part of the name is what keeps a Collect goal out of this branch, as
                // the Score in the name that the message proposes.
                Fault("missions", $"what is left over of {goal.Name} counts for what is to be built; {goal.Name}_{MissionName.Score} keeps them apart");
            }
        }
        // The goals of the level lie outside the field, so a limit found in here belongs to
        // something on the board. It may be written as an attribute or as an element.
        foreach (XElement inner in file.Source.Elements("field").Descendants("missions").Where(static goals =>
            goals.Attribute(nameof(MissionName.MovesLimit)) is not null || goals.Element(nameof(MissionName.MovesLimit)) is not null))
        {
            content.Fault(inner, "only the level itself has a limit of moves; an obstacle that asks for one never opens");
        }
        if (m_level.GameBoardBuildingDef is { } building
            && !(building.TargetType is not null && building.Missions.Exists(static goal => goal.MissionType == MissionName.Collect)))
        {
            Fault("field", "a building needs a Collect and a Build goal");
        }
        else if (m_level.GameBoardBuildingDef is { } site && content.Library.Template($"GameBoard{site.TargetType}") is null)
        {
            // TargetType is set here, because the branch above has already taken the sites without
            // one.
            content.Missing(file.Source.Element("field") ?? file.Source, $"there is no building \"GameBoard{site.TargetType}\" for the site");
        }
    }

    /// <summary>
    /// Serves the level's own goals and those of an event; part names the XML element to blame. The
    /// target is the second part of the goal's name, and kinds without a case below are let
    /// through.
    /// </summary>
    private void CheckTarget(Mission goal, string part)
    {
        string target = goal.NamePart(1) ?? "";
        switch (goal.MissionType)
        {
            case MissionName.Build or MissionName.DestroyPiece:
                // Being a word of the enum is not enough: the piece must also have a template that
                // can be put on the board.
                if (!Enum.TryParse(target, out PieceType piece) || PieceFactory.Instance.GetPieceAsPiece(piece) is null)
                {
                    Fault(part, $"{goal.Name}: there is no piece \"{target}\"{Nearest.Hint(target, Enum.GetNames<PieceType>())}");
                }
                break;
            // The when clause holds the failing test, so a goal with a good target matches no case
            // and nothing is reported.
            case MissionName.Collect when !Enum.TryParse<CurrencyType>(target, out _):
                Fault(part, $"{goal.Name}: there is no currency \"{target}\"{Nearest.Hint(target, Enum.GetNames<CurrencyType>())}");
                break;
            case MissionName.DestroySoul when GameBoardEntityUtils.FromAbbreviation(target) == GameBoardEntityType.Undefine:
                Fault(part, $"{goal.Name}: there is no obstacle \"{target}\"{Nearest.Hint(target, Enum.GetNames<GameBoardEntityType>())}");
                break;
        }
    }

    /// <summary>Answers all pieces that come, in the first row and in the second.</summary>
    private List<PieceType> CheckPieces(RandomPiece random)
    {
        List<PieceType> coming = [];
        // Takes the pieces from all boards of the level, not just the one set up now, since later
        // attempts play the others.
        List<PieceType> pieces = [.. m_level.Fields.SelectMany(static field => field.Cast<PieceType>())];
        foreach (string text in new[] { m_level.FirstDropSequence, m_level.SecondDropSequence }.OfType<string>())
        {
            // The entries are kept even if the text has an error, so the pieces that could be read
            // are still tested below.
            coming.AddRange(random.ParseSpawnSequence(text, out string? error).Select(static entry => entry.PieceType));
            if (error is not null)
            {
                Fault("dropSequence", error);
            }
        }
        // Free and Wall are left out, as they need no template here. Distinct keeps a piece that
        // lies in many cells from being reported many times.
        foreach (PieceType type in pieces.Concat(coming).Distinct().Where(static type => type is not (PieceType.Free or PieceType.Wall)))
        {
            if (PieceFactory.Instance.GetPieceAsPiece(type) is null && !Piece.IsPieceIsFakeBooster(type))
            {
                Fault("field", $"the piece {type} has no template");
            }
        }
        // The weights are looked at just when a box lies on a board or comes in a row. Then an
        // empty list is as wrong as one that contains a forbidden piece.
        if (pieces.Concat(coming).Contains(PieceType.BX)
            && (m_level.BoxWeights.Length == 0 || Array.Exists(m_level.BoxWeights, static weight => s_notFromBoxes.Contains(weight.PieceType))))
        {
            Fault("dropSequence", "boxes (BX) need boxWeights without BX, E2 and E3");
        }
        return coming;
    }

    private void CheckLesson(LevelDefComparable level, GameBoard board)
    {
        // Passes quietly if the level has no lesson, or if the lesson's class carries no
        // LessonBoardAttribute.
        if (FindLesson(level)?.GetCustomAttribute<LessonBoardAttribute>() is { } lesson)
        {
            foreach (string fault in lesson.FindFaults(board.LogicMatrix))
            {
                Fault("field", fault);
            }
        }
    }

    /// <summary>
    /// Lessons are looked up for stage 1 alone; a later stage of the same level answers null.
    /// </summary>
    private static Type? FindLesson(LevelDefComparable level) => level.Stage == 1 ? TutorialController.Tutorials.GetValueOrDefault(level.LevelId) : null;

    /// <summary>What would happen after the last move threatens nobody, and robs whoever buys more moves.</summary>
    private void CheckCountdowns(LevelDefComparable level, GameBoard board)
    {
        // Where running out of moves does not lose the level, there is no last move to compare
        // with.
        if (GameManager.Instance.MissionController.GetCurrentMovesLimitMission() is not { TargetAction: MissionTargetAction.Fail, CurrentValue: var moves })
        {
            return;
        }
        XElement field = file.Source.Element("field") ?? file.Source;
        foreach ((object key, PieceSoul soul) in board.Souls)
        {
            // Equal counts as too late: with 10 moves a bomb of 10 is a fault and one of 9 is not.
            if (key is CellPoint cell && soul.GetSoulForType<TimeBombBuffSoul>() is { } bomb && bomb.TargetDuration >= moves)
            {
                content.Fault(field.Element(NameOfSoul(cell)) ?? field, $"the bomb bursts after {bomb.TargetDuration} moves, but the level has only {moves}");
            }
        }
        if (m_level.BlackKnightDef is { } knight)
        {
            // In his lesson he shoots at once.
            int firstShot = FindLesson(level) == typeof(TutorialBlackKnight) ? 0 : knight.delayBeforeAction + 1;
            // With a delay of 3 and a buff of 5 the first shot falls on move 4 and the piece burns
            // after 9. A level of 9 moves is then a fault, one of 10 is not. In the lesson the sum
            // is 0 + 5.
            if (firstShot + knight.buffDuration >= moves)
            {
                Fault("blackKnight", $"the first piece is burnt after {firstShot + knight.buffDuration} moves, but the level has only {moves}");
            }
        }
    }

    private void CheckBelts()
    {
        foreach (CarouselDef?[,] belts in m_level.CarouselDef.Values)
        {
            int width = belts.GetLength(0);
            int height = belts.GetLength(1);
            for (int x = 0; x < width; x++)
            {
                for (int y = 0; y < height; y++)
                {
                    // Each belt must lead to a cell that has a belt too. The test for a valid
                    // point comes first, because a point off the grid would be out of range as an
                    // index.
                    if (belts[x, y] is { } belt && CarouselDef.GetNextPoint(new CellPoint(x, y), belt.Direction, width, height) is var next
                        && (!next.IsValid || belts[next.x, next.y] is null))
                    {
                        Fault("field", $"the belt ends behind cell {new CellPoint(x, y)}; it must be a loop");
                    }
                }
            }
        }
    }

    /// <summary>A level that can be left in the middle comes back with the board that was saved.</summary>
    private void CheckEvent(bool isOfEvent)
    {
        // This depends on the world, the rules below on the level's own SpecialEventDef.
        // GameBoardLevel plays a saved board as field 0, so further grids would have no place.
        if (isOfEvent && (m_level.Fields.Count > 1 || m_level.AutoFillPercent > 0))
        {
            Fault("field", "an event level has one grid and no autoFillPercent");
        }
        if (m_level.SpecialEventDef is not { CurrentMissions: var goals })
        {
            return;
        }
        if (goals.Count != 3)
        {
            Fault("specialevent", "an event level has three goals, one after another");
        }
        foreach (Mission goal in goals)
        {
            string kind = goal.NamePart(0) ?? "";
            if (!Enum.TryParse(kind, out MissionName _))
            {
                Fault("specialevent", $"there is no goal \"{kind}\"{Nearest.Hint(kind, Enum.GetNames<MissionName>())}");
                // Without a known kind nothing tells what the target should name, so CheckTarget
                // is passed over.
                continue;
            }
            CheckTarget(goal, "specialevent");
        }
    }

    /// <summary>
    /// Falls back to the root when the level lacks the element, so the fault still has a place.
    /// </summary>
    private void Fault(string part, string text) => content.Fault(file.Source.Element(part) ?? file.Source, text);
}
