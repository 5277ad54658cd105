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
        for (int i = 0; i < MaxGrids; i++)
        {
            if (level.IsValueExists(GridName("modifiers", i)))
            {
                CellModifierType[,] modifiers = level.GetValue<CellsPositions>(GridName("modifiers", i)).Modifiers
                    ?? throw new FormatException($"{GridName("modifiers", i)} needs the mode \"modifiers\"");
                ForEachCell(width, height, (x, y) => CellModifiers[x, y] = CellModifiers[x, y].Add(modifiers[x, y]));
            }
            if (level.IsValueExists(GridName("carousel", i)))
            {
                CarouselDef?[,] read = level.GetValue<CarouselDefs>(GridName("carousel", i)).Def;
                CarouselDef?[,] belts = new CarouselDef?[width, height];
                ForEachCell(width, height, (x, y) => belts[x, y] = read[x, y]);
                CarouselDef.Add(i, belts);
            }
        }
    }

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
