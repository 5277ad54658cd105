namespace TavinWendle.Builder.Levels;

/// <summary>Some pieces that lie so that one good drop sets much in motion.</summary>
/// <param name="Remark">Says what happens, for whoever reads the level.</param>
internal sealed record Opening(string Name, string Remark, char[,] Cells)
{
    public const char MustStayFree = '*';
    public const char Whatever = '.';

    public int Pieces { get; } = Cells.Cast<char>().Count(char.IsDigit);

    /// <summary>The tallest piece in it, as "1" to "3".</summary>
    public int Tallest { get; } = Cells.Cast<char>().Where(char.IsDigit).Max(static digit => digit - '0');

    public static List<Opening> ReadAll(string file) =>
        [.. Pictures.Read(file).Select(static picture => new Opening(picture.Words[0], picture.Remark, Pictures.Map(picture.Rows, static letter => letter)))];
}
