namespace TavinWendle.Tests.Board;

public class NotchesTests
{
    /// <summary>Rows from top to bottom; # is a cell.</summary>
    [Theory]
    [InlineData("##..## ##..## ######", "2,1-3,2")]
    [InlineData("###### ##..## ##..##", "2,0-3,1")]
    [InlineData("##..## ##..## ##..##", "2,0-3,2")]
    [InlineData("##.### ##.### ######", "")]
    [InlineData("####.. ####.. ######", "4,1-5,2")]
    [InlineData("####.. ###### ######", "")]
    [InlineData("###### ##..## ##..## ######", "")]
    public void Something_of_the_land_shows_between_two_arms_and_in_a_corner(string field, string expected)
    {
        string[] rows = field.Split(' ');
        PieceType[,] matrix = new PieceType[rows[0].Length, rows.Length];
        foreach (CellPoint cell in BoardCells.Of(matrix))
        {
            matrix[cell.x, cell.y] = rows[rows.Length - 1 - cell.y][cell.x] == '#' ? PieceType.Free : PieceType.Wall;
        }
        Assert.Equal(expected, string.Join(' ', Notches.Of(matrix, BoardGround.FindHoles(matrix)).Select(static one => $"{one.From.x},{one.From.y}-{one.To.x},{one.To.y}")));
    }
}
