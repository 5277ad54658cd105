using System.Text.RegularExpressions;

namespace TavinWendle.Journey;

// What some players do besides playing.
public sealed partial class Traveller
{
    private readonly HashSet<string> m_opened = [];

    public void PressBack()
    {
        InputState keys = RunningGame.Single<InputState>();
        keys.SetKey(KeyCode.Back, isDown: true);
        Game.Frame();
        keys.SetKey(KeyCode.Back, isDown: false);
        Game.Frame();
    }

    /// <summary>Whoever can't wait presses keys, clicks twice where he is, or anywhere.</summary>
    private void HaveWhim()
    {
        if (m_temper.SecondsBetweenWhims == 0 || m_whims.NextDouble() * m_temper.SecondsBetweenWhims > HeadlessGame.FrameLength)
        {
            return;
        }
        switch (m_whims.Next(3))
        {
            case 0:
                PressBack();
                break;
            case 1:
                ClickIdly(Input.Pointer);
                ClickIdly(Input.Pointer);
                break;
            default:
                ClickIdly(Screen.Size * new Vector2(m_whims.NextSingle(), m_whims.NextSingle()));
                break;
        }
    }

    /// <summary>If it hits a cell, the piece in hand may go there, and nowhere else.</summary>
    private void ClickIdly(Vector2 pixel)
    {
        if (IsOnBoard && GameManager.Instance.GameBoard is { } board)
        {
            Wishes.Add(board, board.GetComponent<UserInput>()?.FindCell(pixel), "an idle click", mayFail: true);
        }
        m_mouse.Click(pixel);
    }

    private bool OpenSomethingNew()
    {
        Button? found = Scene.Tops.SelectMany(static top => top.FindAll<Button>())
            .FirstOrDefault(one => one.CanBeUsed && one.Host.FindParent<DialogExit>() is null && !m_opened.Contains(KindOf(one)) && CanReach(one));
        // What somebody asks has to be seen first.
        if (found is null || (found.Host.FindParent<DialogRebuild>() is not null && !Rests(found)))
        {
            return false;
        }
        m_opened.Add(KindOf(found));
        Tell($"opens {found.Host.Path}");
        return Press(found);
    }

    /// <summary>Copies of one button count once in each land.</summary>
    private string KindOf(Button button) => $"{Land} {Digits().Replace(button.Host.Path, "")}";

    [GeneratedRegex(@"[\d-]+")]
    private static partial Regex Digits();
}
