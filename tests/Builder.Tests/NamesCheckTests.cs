using TavinWendle.Builder;

namespace TavinWendle.Tests;

public sealed class NamesCheckTests
{
    [Theory]
    [InlineData("src/Tile.cs src/tile.cs", "src/Tile.cs src/tile.cs")]
    [InlineData("art/GameBoard/a.svg art/Gameboard/b.svg", "art/GameBoard art/Gameboard")]
    [InlineData("art/Board/old/a.svg art/board/old/a.svg", "art/Board art/board")]
    [InlineData("art/Über.svg art/über.svg", "art/Über.svg art/über.svg")]
    [InlineData("art/a.svg board/A.svg art.svg Art.xml", "")]
    public void Two_names_that_differ_only_in_case_are_found(string files, string pair) =>
        Assert.Equal(pair, string.Join(' ', NamesCheck.FindPairs(files.Split(' ')).Select(static found => $"{found.Name} {found.Other}")));
}
