using System.Xml;
using TavinWendle.Builder.Art;

namespace TavinWendle.Tests;

public sealed class SpriteArtTests : IDisposable
{
    private readonly string m_folder = Directory.CreateTempSubdirectory("com~apple~sprites").FullName;

    public void Dispose() => Directory.Delete(m_folder, true);

    [Fact]
    public void SwappedMaterialsReachIntoUsedDrawings()
    {
        Write("ball.svg", """<circle cx="20" cy="20" r="14" fill="url(#red-r)"/><path stroke="red.shade" d="M6 38 H34"/>""");
        Write("gift.svg", """<g><use href="ball.svg"/></g>""");

        SpriteArt red = Draw("gift.svg");
        SpriteArt blue = Draw("gift.svg~red=blue");

        Assert.True(At(red, 20, 20).R > At(red, 20, 20).B);
        Assert.True(At(blue, 20, 20).B > At(blue, 20, 20).R);
        Assert.True(At(blue, 20, 38).B > At(blue, 20, 38).R);
        Assert.Equal(["gift.svg", "ball.svg"], blue.Files.Select(Path.GetFileName));
    }

    [Fact]
    public void EqualShapesKeepTheirOwnColours()
    {
        const string Box = """<rect x="5" y="5" width="12" height="30" filter="url(#p)" fill="url(#{0})"/>""";
        Write("pair.svg", string.Format(Box, "red") + $"""<g transform="translate(18 0)">{string.Format(Box, "blue")}</g>""");

        SpriteArt pair = Draw("pair.svg");

        Assert.True(At(pair, 10, 16).R > At(pair, 10, 16).B);
        Assert.True(At(pair, 28, 16).B > At(pair, 28, 16).R);
    }

    [Fact]
    public void ALightHasNoLineEvenInsideAnotherDrawing()
    {
        Write("lamp.svg", """
            <g data-line="0"><rect x="4" y="4" width="12" height="32" fill="#ffe98a"/></g>
            <g data-line="2.2"><rect x="24" y="4" width="12" height="32" fill="#ffe98a"/></g>
            """);
        Write("icon.svg", """<g><use href="lamp.svg"/></g>""");

        foreach (string name in new[] { "lamp.svg", "icon.svg" })
        {
            SpriteArt lamp = Draw(name);
            Assert.Equal(0, At(lamp, 2.8f, 20).A);
            Assert.Equal(255, At(lamp, 22.8f, 20).A);
            Assert.True(At(lamp, 22.8f, 20).R < 120);
        }
    }

    [Fact]
    public void TheRootTellsSizeAnchorAndBorders()
    {
        Write("panel.svg", """<rect width="40" height="40" fill="#fff"/>""",
            """data-anchor="12 30" data-slice="9 8 7 6" data-ids="Old/panel panel2" data-detail="1.5" data-grey="1" """);

        SpriteArt panel = Draw("panel.svg");

        Assert.Equal((40f, 40f, 120, 120), (panel.UnitsWide, panel.UnitsHigh, panel.Width, panel.Height));
        Assert.Equal((12f, 30f), (panel.AnchorX, panel.AnchorY));
        Assert.Equal([9f, 8f, 7f, 6f], panel.Slices);
        Assert.Equal(["Old/panel", "panel2"], panel.MoreIds);
        Assert.True(panel.WantsGrey);
        Assert.True(panel.IsCutOff);
    }

    /// <summary>Each brings a style sheet with the same names, and gradients that are linked in the older way.</summary>
    [Fact]
    public void DrawingsOfOtherProgramsCanBePutTogether()
    {
        const string Drawing = """
            <style type="text/css"> .a{fill:url(#f);} .b, #c { stroke: none } /* ground */ .b{fill:%1} </style>
            <linearGradient id="stops"><stop style="stop-color:%2"/></linearGradient> <linearGradient id="f" xlink:href="#stops"/>
            <rect class="a" x="4" y="4" width="14" height="14"/> <rect class="b" fill="white" x="4" y="22" width="14" height="14"/>
            """;
        const string Links = "xmlns:xlink=\"http://www.w3.org/1999/xlink\"";
        Write("one.svg", Drawing.Replace("%1", "red").Replace("%2", "rgb(0,0,255)"), Links);
        Write("two.svg", Drawing.Replace("%1", "blue").Replace("%2", "#f00"), Links);
        Write("pair.svg", """<use href="one.svg"/> <g transform="translate(18 0)"><use href="two.svg"/></g>""");

        SpriteArt pair = Draw("pair.svg");

        Assert.Equal([(0, 0, 255, 255), (255, 0, 0, 255), (255, 0, 0, 255), (0, 0, 255, 255)], new[] { At(pair, 11, 11), At(pair, 11, 29), At(pair, 29, 11), At(pair, 29, 29) });
    }

    [Theory]
    [InlineData("""<path fill="url(#wod)" d="M0 0H9V9Z"/>""", "(1): the kit has no fill \"wod\"")]
    [InlineData("""<path filter="url(#px)" d="M0 0H9V9Z"/>""", "(1): the kit has no filter \"px\"")]
    [InlineData("""<path stroke="wod.shade" d="M0 0H9V9Z"/>""", "wrong.svg(1): the kit has no colour \"wod.shade\"")]
    [InlineData("""<use href="ball.svg~red=bleu"/>""", "ball.svg(1): the kit has no colour \"bleu.base\"")]
    [InlineData("""<use href="wrong.svg"/>""", "uses itself")]
    public void MistakesAreNamed(string content, string message)
    {
        Write("ball.svg", """<circle cx="20" cy="20" r="14" fill="red.base"/>""");
        Write("wrong.svg", content);
        Assert.Contains(message, Assert.Throws<XmlException>(() => Draw("wrong.svg")).Message);
    }

    private void Write(string name, string content, string attributes = "") => File.WriteAllText(
        Path.Combine(m_folder, name),
        $"""<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 40 40" {attributes}>{content}</svg>""");

    private SpriteArt Draw(string name) => SpriteArt.Render(Path.Combine(m_folder, name), 2);

    private static (int R, int G, int B, int A) At(SpriteArt art, float x, float y)
    {
        int i = (((int)(y * 2) * art.Width) + (int)(x * 2)) * 4;
        return (art.Pixels[i], art.Pixels[i + 1], art.Pixels[i + 2], art.Pixels[i + 3]);
    }
}
