using TavinWendle.Tests.Board;
using static TavinWendle.Tests.Board.DrawnBoard;

namespace TavinWendle.Tests.GameplayUi;

public class EarnPopupTests
{
    private const float Farthest = 1.9f;

    /// <summary>Three make points, more also earn a cheer. In a corner there is room on two sides only.</summary>
    [Theory]
    [InlineData("00 00 00 00 00 / 00 00 00 00 00 / 00 00 00 00 00 / 00 00 A3 00 00 / 00 00 A3 00 00", 2, 2)]
    [InlineData("00 00 00 00 00 / 00 00 00 00 00 / A3 00 00 00 00 / A3 00 00 00 00 / 00 00 00 00 00", 0, 0)]
    [InlineData("00 A3 A3 A3 00 / 00 00 00 00 00 / 00 00 00 00 00 / 00 00 00 00 00 / 00 00 00 00 00", 4, 4)]
    [InlineData("00 00 00 00 00 / 00 00 00 A3 00 / 00 00 A3 00 A3 / 00 00 00 A3 00 / 00 00 00 00 00", 3, 2)]
    public void What_a_merge_earned_stands_at_its_cell_and_covers_no_place_for_the_new_piece(string cells, int x, int y)
    {
        using DrawnBoard play = new(new TestLevel { Cells = cells, First = "A3 A1 A1" });
        play.Drop(Next, x, y);
        Vector2 cell = Field.Settings.SizeOfOneCell;
        Vector2 merged = PlaceOf(x, y);
        List<Vector2> taken = [merged, .. Field.LogicProcessor.FindFreeCellsNearPoint(new CellPoint(x, y)).Select(static free => PlaceOf(free.x, free.y))];
        HashSet<string> read = [];
        for (int i = 0; i < 40; i++)
        {
            play.Game.Seconds(0.1);
            foreach (NewEarnPopup label in Scene.FindAll<NewEarnPopup>().Where(static label => label.TextMesh.Alpha > 0.9f))
            {
                if (read.Add(label.TextMesh.Value))
                {
                    play.Film($"earned_{x}{y}_{read.Count}", 0.1, 0.1);
                }
                Vector2 place = PlaceOf(label);
                Vector2 room = (label.TextMesh.PreferredSize / 2) + (cell * 0.3f);
                Assert.DoesNotContain(taken, one => Math.Abs(one.X - place.X) < room.X && Math.Abs(one.Y - place.Y) < room.Y);
                Assert.InRange(Vector2.Distance(place, merged) / cell.X, 0.4f, Farthest);
            }
        }
        Assert.Contains(read, static text => int.TryParse(text, out _));
    }
}
