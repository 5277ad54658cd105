/*
 * Makes one button for each speed and sets Clock.Scale when one is clicked. A button's name is the
 * index of its speed and the key to both dictionaries, so OnClick and UpdateColor find their
 * values by it. The colours are also renewed twice a second, because other code, such as
 * FXTestCameraController, changes Clock.Scale too.
 */
using System.Globalization;

namespace TavinWendle;

/// <summary>Lets the whole game run slower or faster, until another speed is chosen.</summary>
public sealed class CheatSheetTimeController : Component
{
    private const float SecondsBetweenLooks = 0.5f;
    private const int ButtonsInRow = 5;

    /// <summary>
    /// Must stay in rising order: the first five, 0.25 to 3, go to Row1 and the others, 5 to 100,
    /// to Row2.
    /// </summary>
    private static readonly float[] s_scales = [0.25f, 0.5f, 1, 2, 3, 5, 10, 25, 50, 100];
    private static readonly Color s_chosen = Color.Bytes(255, 235, 4);

    private readonly Dictionary<string, float> m_values = [];
    private readonly Dictionary<string, Image> m_btnBacks = [];

    [Required, Doc("Takes the slower half.")] public SceneObject Row1 { get; set; } = null!;
    [Required, Doc("Takes the faster half.")] public SceneObject Row2 { get; set; } = null!;
    [Required, Doc("The button of a speed.")] public SceneObject BtnPrefab { get; set; } = null!;

    public void OnClick(Button button)
    {
        Clock.Scale = m_values[button.Host.Name];
        UpdateColor();
    }

    public void UpdateColor()
    {
        // The speeds lie at least 0.25 apart, so no more than one button is marked; at a scale of
        // 1.1 none is.
        const float Near = 0.01f;
        foreach ((string key, Image back) in m_btnBacks)
        {
            back.Color = Math.Abs(Clock.Scale - m_values[key]) < Near ? s_chosen : Color.White;
        }
    }

    protected override void OnStarted()
    {
        for (int i = 0; i < s_scales.Length; i++)
        {
            SceneObject made = BtnPrefab.Copy(i < ButtonsInRow ? Row1 : Row2);
            made.Name = $"{i}";
            m_values.Add(made.Name, s_scales[i]);
            m_btnBacks.Add(made.Name, made.GetComponent<Image>()!);
            made.Find<Text>()!.Value = s_scales[i].ToString(CultureInfo.InvariantCulture);
            Button button = made.GetComponent<Button>()!;
            button.Clicked.Add(() => OnClick(button));
        }
        UpdateColor();
        // Real time keeps the half second the same whether the game runs at 0.25 or at 100.
        Tween looks = Tweens.Sequence().Delay(SecondsBetweenLooks).Then(UpdateColor).Loops(Tween.Endless).RealTime();
        // The sequence has no end of its own, so it is killed with this component and does not go
        // on painting its buttons.
        UntilGone(looks.Kill);
    }
}
