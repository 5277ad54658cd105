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
                m_mouse.Click(Input.Pointer);
                m_mouse.Click(Input.Pointer);
                break;
            default:
                m_mouse.Click(Screen.Size * new Vector2(m_whims.NextSingle(), m_whims.NextSingle()));
                break;
        }
    }

    private bool OpenSomethingNew()
    {
        Button? found = Scene.Tops.SelectMany(static top => top.FindAll<Button>())
            .FirstOrDefault(one => one.CanBeUsed && one.Host.FindParent<DialogExit>() is null && !m_opened.Contains(KindOf(one)) && CanReach(one));
        if (found is null)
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
