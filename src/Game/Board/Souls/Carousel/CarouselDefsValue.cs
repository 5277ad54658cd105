using System.Xml.Linq;

namespace TavinWendle;

/// <summary>The belts of one grid over the whole board; cells without a belt are empty.</summary>
public class CarouselDefs
{
    public CarouselDef?[,] Def { get; set; } = new CarouselDef?[0, 0];
}

/// <summary>Reads a carousel grid: one line for each row, the last for row 0; one word for each cell.</summary>
public class CarouselDefsValue : Config.Value<CarouselDefs>
{
    private static readonly string[] s_emptyCells = ["#", "*", "0", "-", "--"];

    public override void Deserialize(string text)
    {
        string grid = XElement.Parse(text).Value.Trim().Replace("\r", "").Replace("\t", "");
        string[] lines = grid.Split('\n', StringSplitOptions.RemoveEmptyEntries);
        int width = Words(lines.FirstOrDefault("")).Length;
        CarouselDef?[,] def = new CarouselDef?[width, lines.Length];
        for (int line = 0; line < lines.Length; line++)
        {
            string[] words = Words(lines[line]);
            for (int x = 0; x < words.Length; x++)
            {
                def[x, lines.Length - 1 - line] = s_emptyCells.Contains(words[x]) ? null : new CarouselDef { Direction = CarouselDef.FromAbbr(words[x]) };
            }
        }

        SetValue(new CarouselDefs { Def = def });
    }

    protected override string GetValueForSerialization() => throw new NotImplementedException();

    private static string[] Words(string line) => line.Split(' ', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries);
}
