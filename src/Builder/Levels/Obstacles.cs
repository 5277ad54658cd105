namespace TavinWendle.Builder.Levels;

/// <summary>Ways to put things on a field that are more than pieces. Each has a reason for its places.</summary>
internal static class Obstacles
{
    private const int LayerOfMud = 1;

    /// <summary>Walls stand where merges will happen.</summary>
    public static void Walls(LevelDraft level, int count, int hits) =>
        PutAll(level, count, "E2", cell => Soul(cell, $"type=\"WallBlockerSoul\" keysCount=\"{hits}\""));

    /// <summary>Ice with something in it that the player would like to have.</summary>
    public static void Ice(LevelDraft level, int count, int hits, params string[] inside) =>
        PutAll(level, count, "E3", cell => Soul(cell, $"type=\"IceBlockerBonusedSoul\" keysCount=\"{hits}\" rewardItem=\"{inside[level.Chance.Next(0, inside.Length)]}\""));

    public static void Chests(LevelDraft level, int count, int hits, params string[] inside) =>
        PutAll(level, count, "E1", cell => $"<soul_{cell.x}-{cell.y} type=\"ChestSoul\" keysCount=\"{hits}\" rewardItem=\"{inside[level.Chance.Next(0, inside.Length)]}\"> <rewardResources/> </soul_{cell.x}-{cell.y}>");

    public static void Sprouts(LevelDraft level, int count, int hits) =>
        PutAll(level, count, "E4", cell => Soul(cell, $"type=\"SproutSoul\" keysCount=\"{hits}\""));

    /// <summary>Clouds begin over empty cells and wander.</summary>
    public static void Clouds(LevelDraft level, int count, int moves)
    {
        foreach (CellPoint cell in level.Field.FindPlaces(count, static _ => 0))
        {
            level.Field.AddSoul(cell, Group(cell, $"<move type=\"SwarmMoveCellModifierSoul\" targetDuration=\"{moves}\"/> <cloud type=\"SwarmBlockerCellModifierSoul\" keysCount=\"1\"/>"));
        }
    }

    /// <summary>Mud comes from the rim and creeps towards the pieces.</summary>
    public static void Swamps(LevelDraft level, int count, int moves)
    {
        foreach (CellPoint cell in level.Field.FindPlaces(count, cell => 3 * level.Field.CountBeside(cell, static piece => piece == Field.NoCell)))
        {
            level.Field.AddSoul(cell, Group(cell, $"<creep type=\"SwampSpawnerCellModifierSoul\" targetDuration=\"{moves}\"/> <mud type=\"SwampBlockerCellModifierSoul\" keysCount=\"1\"/>"));
        }
    }

    public static void Frogs(LevelDraft level, int count) => PutAll(level, count, "C1", static _ => null);

    /// <summary>Half of the field, or more, lies in fog, from one side.</summary>
    public static void Fog(LevelDraft level, double share)
    {
        Field field = level.Field;
        int way = level.Chance.Next(0, 4);
        Func<CellPoint, double> depth = way switch
        {
            0 => static cell => cell.x,
            1 => cell => field.Width - cell.x,
            2 => cell => field.Height - cell.y,
            _ => cell => -Math.Max(Math.Abs((2 * cell.x) + 1 - field.Width), Math.Abs((2 * cell.y) + 1 - field.Height)),
        };
        int count = (int)(field.Cells.Count() * share);
        foreach (CellPoint cell in field.Cells.OrderBy(depth).Take(count))
        {
            field.Fog[cell.x, cell.y] = true;
        }
    }

    /// <summary>Chains over the upper or the right part, with a goal of their own. False if the shape has no such part.</summary>
    public static bool Chains(LevelDraft level, int rows, string goal)
    {
        Field field = level.Field;
        bool isOnTop = field.Height >= field.Width;
        CellPoint from = isOnTop ? new CellPoint(0, field.Height - rows) : new CellPoint(field.Width - rows, 0);
        CellPoint to = new(field.Width - 1, field.Height - 1);
        if (field[from] == Field.NoCell || field.HasSoul(from) || field.Cells.Any(cell => cell.x >= from.x && cell.y >= from.y && field.HasSoul(cell)))
        {
            return false;
        }
        field.AddSoul(from, $"<soul_{from.x}-{from.y} type=\"ChainMasterSoul\" toPoint=\"{to.x},{to.y}\"> <missions {goal}/> </soul_{from.x}-{from.y}>");
        return true;
    }

    /// <summary>A belt round three by three cells.</summary>
    public static void Belt(LevelDraft level)
    {
        Field field = level.Field;
        CellPoint corner = field.Shape.FindBelt()!.Value;
        string[,] belt = new string[field.Width, field.Height];
        foreach (CellPoint cell in BoardCells.Of(belt))
        {
            belt[cell.x, cell.y] = Field.NoCell;
        }
        string[] round = level.Chance.Next(0, 2) == 0
            ? ["RR RR DD", "UU -- DD", "UU LL LL"]
            : ["DD LL LL", "DD -- UU", "RR RR UU"];
        for (int line = 0; line < round.Length; line++)
        {
            string[] words = round[line].Split(' ');
            for (int x = 0; x < words.Length; x++)
            {
                belt[corner.x + x, corner.y + round.Length - 1 - line] = words[x];
            }
        }
        field.Belt = belt;
    }

    public static void Bombs(LevelDraft level, params (int Pieces, int Moves)[] bombs)
    {
        int next = 0;
        PutAll(level, bombs.Length, "TB", cell => Soul(cell,
            $"type=\"TimeBombBuffSoul\" targetDuration=\"{bombs[next].Moves}\" targetPieceType=\"A2\" targetAmountToDefuse=\"{bombs[next++].Pieces}\""));
    }

    /// <summary>A storm over the four cells in the middle, weak enough to be driven out.</summary>
    public static void Blizzard(LevelDraft level)
    {
        CellPoint middle = level.Field.Shape.FindMiddle()!.Value;
        level.Field.AddSoul(middle, Soul(middle, "type=\"BlizzardMasterSoul\" startStrength=\"1\" defaultStrength=\"1\" maxStrength=\"3\""));
        for (int i = 1; i < 4; i++)
        {
            level.Field.KeepFree(new CellPoint(middle.x + (i % 2), middle.y + (i / 2)));
        }
    }

    /// <summary>Parts lie on so many pieces, the small ones first. Pairs are added until there are enough of them.</summary>
    public static bool Cargo(LevelDraft level, string part, int count)
    {
        Field field = level.Field;
        List<CellPoint> Carriers() => [.. field.Cells.Where(cell => Field.IsPlain(field[cell]) && !field.HasSoul(cell)).OrderBy(cell => field[cell], StringComparer.Ordinal)];
        for (int round = 0; Carriers().Count < count; round++)
        {
            string piece = round % 2 == 0 ? "A1" : "A2";
            List<CellPoint> places = field.FindPlaces(2, cell => -5 * field.CountBeside(cell, near => near == piece));
            if (places.Count < 2)
            {
                return false;
            }
            places.ForEach(cell => field.Put(cell, piece));
            if (!field.IsAtRest())
            {
                return false;
            }
        }
        foreach (CellPoint cell in Carriers().Take(count))
        {
            field.AddSoul(cell, Soul(cell, $"type=\"PieceWithCargoSoul\" cargo=\"{part}:1\""));
        }
        return true;
    }

    private static void PutAll(LevelDraft level, int count, string piece, Func<CellPoint, string?> soul)
    {
        foreach (CellPoint cell in level.Field.FindPlaces(count, cell => IsAmongPieces(level.Field, cell)))
        {
            level.Field.Put(cell, piece, soul(cell));
        }
    }

    /// <summary>Pieces beside it promise merges, free cells make them possible.</summary>
    private static double IsAmongPieces(Field field, CellPoint cell) =>
        (1.5 * field.CountBeside(cell, Field.IsPlain)) + (0.7 * field.CountBeside(cell, static piece => piece == Field.Free));

    private static string Soul(CellPoint cell, string values) => $"<soul_{cell.x}-{cell.y} {values}/>";

    private static string Group(CellPoint cell, string souls)
    {
        string name = $"soulgroup_{cell.x}_{cell.y}_layer_{LayerOfMud}";
        return $"<{name}> {souls} </{name}>";
    }
}
