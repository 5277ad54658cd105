using System.Text;

namespace TavinWendle;

/// <summary>The board as text, for people who look for a fault.</summary>
public static class LogicProcessorUtils
{
    private const string Rule = "==================";
    private const string NotReturned = "no return value";
    private const string EmptyCell = "XXXXX";

    /// <summary>One line for each row, the highest first.</summary>
    public static string GetStringMatrix<T>(T[,] matrix, string? title) where T : struct, Enum
    {
        StringBuilder text = new();
        if (!string.IsNullOrEmpty(title))
        {
            text.Append(Rule).Append('\n').Append(title).Append('\n');
        }
        text.Append(Rule);
        for (int y = matrix.GetLength(1) - 1; y >= 0; y--)
        {
            text.Append('\n');
            for (int x = 0; x < matrix.GetLength(0); x++)
            {
                text.Append(PieceTypeUtils.RestoreAbbreviationFromPieceName(matrix[x, y].ToString()).PadRight(3));
            }
        }
        return text.Append('\n').Append(Rule).ToString();
    }

    public static string PrintLogicMatrix(PieceType[,] matrix, string? title, bool isWarning, bool isIgnore) =>
        LogUnless(isIgnore, isWarning, GetStringMatrix(matrix, title));

    public static string PrintLogicModMatrix(CellModifierType[,] matrix, string? title, bool isWarning, bool isIgnore) =>
        LogUnless(isIgnore, isWarning, GetStringMatrix(matrix, title));

    /// <summary>All souls with their state, then one map for each layer.</summary>
    public static string PrintSoulMatrix(Dictionary<object, PieceSoul> souls, string title, bool isWarning, bool isIgnore)
    {
        StringBuilder text = new(title);
        Dictionary<int, string[,]> layers = [];
        foreach ((object key, PieceSoul entry) in souls)
        {
            text.Append($"\n{key} -> {entry}");
            foreach (PieceSoul soul in entry.GetSoulsList())
            {
                text.Append("\n----").Append(LevelSaveJson.Write(soul));
                if (key is CellPoint cell)
                {
                    MarkOnLayer(layers, soul, cell);
                }
            }
        }
        foreach ((int layer, string[,] map) in layers)
        {
            text.Append($"\n{title} at layer: {layer}\n");
            for (int y = map.GetLength(1) - 1; y >= 0; y--)
            {
                text.Append('\n');
                for (int x = 0; x < map.GetLength(0); x++)
                {
                    text.Append(map[x, y] ?? EmptyCell).Append(' ');
                }
            }
        }
        return isIgnore ? text.ToString() : LogOnly(isWarning, text.ToString());
    }

    public static string PrintEntityMatrix(Dictionary<string, GameBoardEntity> entities, string title, bool isWarning, bool isIgnore)
    {
        string text = title + string.Concat(entities.Values.Select(static entity => $"\n[{entity.GetType().Name}]: {entity.Uid}"));
        return isIgnore ? text : LogOnly(isWarning, text);
    }

    public static string PrintMissions(string title, bool isIgnore)
    {
        GameManager course = GameManager.Instance;
        return $"{title}\n{Describe("Mission", course.MissionController)}{Describe("GameBoardMissions", course.GameBoardMissionController)}";
    }

    public static string PrintSequence(string title, bool isIgnore) => GameManager.Instance.GameBoard.Respawn?.PrintSequence(title, isIgnore) ?? "";

    private static void MarkOnLayer(Dictionary<int, string[,]> layers, PieceSoul soul, CellPoint cell)
    {
        if (!layers.TryGetValue(soul.GetLayerIndex(), out string[,]? map))
        {
            PieceType[,] matrix = GameManager.Instance.GameBoard.LogicMatrix;
            map = new string[matrix.GetLength(0), matrix.GetLength(1)];
            layers.Add(soul.GetLayerIndex(), map);
        }
        string name = soul.GetType().Name;
        map[cell.x, cell.y] = name[..Math.Min(EmptyCell.Length, name.Length)].ToUpperInvariant();
    }

    private static string Describe(string kind, MissionController controller) =>
        string.Concat(controller.GetAllMissionsWithFilter(null).Select(mission =>
            $"{kind}:{mission.Name} -> current:{mission.CurrentValue} target:{mission.TargetValue} operator:{mission.TargetOperator} status:{mission.GetStatus()}\n"));

    private static string LogUnless(bool isIgnore, bool isWarning, string text)
    {
        if (!isIgnore)
        {
            LogOnly(isWarning, text);
        }
        return text;
    }

    private static string LogOnly(bool isWarning, string text)
    {
        foreach (string line in text.Split('\n'))
        {
            if (isWarning)
            {
                Log.Warning(line);
            }
            else
            {
                Logger.Log(line);
            }
        }
        return NotReturned;
    }
}
