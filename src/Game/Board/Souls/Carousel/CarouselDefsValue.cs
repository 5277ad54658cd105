using System.Xml.Linq;

namespace TavinWendle;

/// <summary>The belts of one grid over the whole board; cells without a belt are empty.</summary>
public class CarouselDefs
{
    public CarouselDef?[,] Def { get; set; } = new CarouselDef?[0, 0];
}

/// <summary>Reads a grid of belts.</summary>
public class CarouselDefsValue : Config.Value<CarouselDefs>
{
    private static readonly string[] s_emptyCells = ["#", "*", "0", "-", "--"];

    public override void Deserialize(string text) => SetValue(new CarouselDefs
    {
        Def = LevelGrid.Read(XElement.Parse(text).Value, static word => s_emptyCells.Contains(word) ? null : new CarouselDef { Direction = CarouselDef.FromAbbr(word) }),
    });

    protected override string GetValueForSerialization() => throw new NotImplementedException();
}
