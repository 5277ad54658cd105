using static TavinWendle.Tests.Board.DrawnBoard;

namespace TavinWendle.Tests.Board;

public class HelipadTests
{
    [Fact]
    public void Moves_wake_the_helicopter_and_a_lifted_piece_rests_on_its_pad()
    {
        using DrawnBoard play = new(new TestLevel { First = "A1 A2 A1 A2 A1 A2" }, static () =>
        {
            Config.UserManager.Instance.SetValue(UMFields.MAP_IS_HELIPAD_UNLOCKED, true);
            Config.UserManager.Instance.SetValue(UMFields.HELIPAD_PROGRESS, 28);
        });
        Helipad pad = Library.Current.Template("HelipadPad")!.Copy(Next.Host.Parent).GetComponent<Helipad>()!;
        pad.Host.LocalPosition = new Vector3(200, 0, 0);
        play.Game.Frame();
        Helicopter john = pad.GetPiece()!.GetComponent<Helicopter>()!;

        play.Drop(Next, 0, 0);
        Assert.Equal((HelicopterState.Sleep, 29), (john.GetState(), Config.UserManager.Instance.GetValue(UMFields.HELIPAD_PROGRESS)));
        play.Drop(Next, 2, 0);
        Assert.True(pad.IsHelicopterAvailable);
        play.Game.Seconds(1);
        Assert.Equal((HelicopterState.Active, 0), (john.GetState(), Config.UserManager.Instance.GetValue(UMFields.HELIPAD_PROGRESS)));

        EventDispatcher.Instance.Raise(new UpdateHelipadPieceEvent { pieceToSet = PieceType.A3 });
        play.Game.Seconds(0.5);
        Assert.Equal((PieceType.A3, 0f), (pad.GetContainedPieceType(), pad.GetPiece()!.Alpha));
        play.Game.Seconds(0.6);
        Assert.Equal(1, pad.GetPiece()!.Alpha);

        EventDispatcher.Instance.Raise(new UpdateHelipadPieceEvent());
        Assert.Equal(HelicopterState.Sleep, pad.GetPiece()!.GetComponent<Helicopter>()!.GetState());
    }
}
