using System.Globalization;
using Config;
using Tarnwick.Core;

namespace TavinWendle;

// The board of a level: its grids, and what stands on the cells.
public partial class LevelConfig
{
    private const int MaxGrids = 999;
    private const int SoulLayers = 10;

    private void ReadGrids(Container level)
    {
        foreach (CellsPositions grid in ReadCells(level))
        {
            CellPositions.Add(grid);
            Fields.Add((PieceType[,])grid.Pieces!.Clone());
        }
        int width = CellPositions[0].Width;
        int height = CellPositions[0].Height;
        CellModifiers = new CellModifierType[width, height];
        foreach ((_, string key) in FindGrids(level, "modifiers"))
        {
            CellModifierType[,] modifiers = level.GetValue<CellsPositions>(key).Modifiers ?? throw new FormatException($"{key} needs the mode \"modifiers\"");
            ForEachCell(width, height, (x, y) => CellModifiers[x, y] = CellModifiers[x, y].Add(modifiers[x, y]));
        }
        foreach ((int index, string key) in FindGrids(level, "carousel"))
        {
            CarouselDef?[,] read = level.GetValue<CarouselDefs>(key).Def;
            CarouselDef?[,] belts = new CarouselDef?[width, height];
            ForEachCell(width, height, (x, y) => belts[x, y] = read[x, y]);
            CarouselDef.Add(index, belts);
        }
    }

    /// <summary>The grids of one kind by their numbers: "carousel", "carousel_1" and so on.</summary>
    private static IEnumerable<(int Index, string Key)> FindGrids(Container level, string kind) => level.GetValue<Container>("field").KeysAsList
        .Where(key => key == kind || key.StartsWith(kind + "_", StringComparison.Ordinal))
        .Select(key => (key == kind ? 0 : int.Parse(key[(kind.Length + 1)..], CultureInfo.InvariantCulture), $"field/{key}"))
        .OrderBy(static grid => grid.Item1);

    /// <summary>The first board must exist; the others end at the first gap.</summary>
    private static IEnumerable<CellsPositions> ReadCells(Container level)
    {
        yield return level.GetValue<CellsPositions>(GridName("cells", 0));
        for (int i = 1; i < MaxGrids && level.IsValueExists(GridName("cells", i)); i++)
        {
            yield return level.GetValue<CellsPositions>(GridName("cells", i));
        }
    }

    private void ReadSouls(Container level)
    {
        Container field = level.GetValue<Container>("field");
        ForEachCell(CellPositions[0].Width, CellPositions[0].Height, (x, y) => ParseSouls(x, y, field));
    }

    private void ParseSouls(int x, int y, Container field)
    {
        CellPoint cell = new(x, y);
        if (field.IsValueExists($"soul_{x}-{y}"))
        {
            Souls.Add(cell, field.GetValue<Container>($"soul_{x}-{y}"));
        }
        for (int layer = 0; layer < SoulLayers; layer++)
        {
            string name = $"soulgroup_{x}_{y}_layer_{layer}";
            if (!field.IsValueExists(name))
            {
                continue;
            }
            SoulGroupContainer group = new() { Point = cell, LayerIndex = layer };
            foreach (Container soul in field.GetValue<Container>(name).ValuesAsList.Cast<Container>())
            {
                soul.SetValue("layerIndex", layer, false);
                group.AddSoulContainer(soul);
            }
            SoulsGroups.Add(group);
        }
    }

    private static void ForEachCell(int width, int height, Action<int, int> act)
    {
        for (int x = 0; x < width; x++)
        {
            for (int y = 0; y < height; y++)
            {
                act(x, y);
            }
        }
    }

    private static string GridName(string kind, int index) => index == 0 ? $"field/{kind}" : $"field/{kind}_{index}";
}
