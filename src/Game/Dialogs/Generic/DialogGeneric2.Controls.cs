namespace TavinWendle;

// Buttons and toggles that are added by code.
public abstract partial class DialogGeneric2
{
    private static readonly Action s_clickSound = GameSoundManager.PlayButtonClickEffect;

    public void AddNewButton(DialogButtonDef e) => AddNewButton(e, null, false);

    /// <summary>A click closes the dialog, unless that is taken out, and then calls back.</summary>
    public void AddNewButton(DialogButtonDef e, Action? additionalCallback, bool removeCloseCallback) =>
        CreateButton(e, additionalCallback, removeCloseCallback);

    /// <summary>A button that exists already; its words and look stay.</summary>
    public void AddNewButton(SceneObject go, Action? additionalCallback, bool removeCloseCallback)
    {
        ButtonScript script = go.GetComponent<ButtonScript>()
            ?? throw new InvalidOperationException($"\"{go.Path}\" is no dialog button");
        InitButton(script, additionalCallback, removeCloseCallback);
    }

    public ButtonScript CreateButton(DialogButtonDef e, Action? callback, bool removeCloseCallback)
    {
        ButtonScript script = Button!.Copy(ButtonsPanel).GetComponent<ButtonScript>()!;
        InitButton(script, callback, removeCloseCallback);
        script.Initialize(e);
        EvenLetters([.. ButtonsPanel!.Children.Select(static child => child.GetComponent<ButtonScript>()?.Text).OfType<Text>()]);
        return script;
    }

    /// <summary>A toggle beside the row of buttons.</summary>
    public ToggleScript AddToggle(string text, Action<bool>? callback)
    {
        ToggleScript toggle = Toggle!.Copy(ButtonsPanel!.Parent).GetComponent<ToggleScript>()!;
        toggle.Initialize(text, callback);
        return toggle;
    }

    /// <summary>The longest word decides for all.</summary>
    internal static void EvenLetters(Text[] words)
    {
        foreach (Text word in words)
        {
            word.MaxSize = 0;
            word.Rebuild();
        }
        float size = words.Select(static word => word.ShownSize).DefaultIfEmpty().Min();
        Array.ForEach(words, word => word.MaxSize = size);
    }

    private void InitButton(ButtonScript script, Action? additionalCallback, bool removeCloseCallback)
    {
        Listeners clicked = script.Button.Clicked;
        if (!removeCloseCallback)
        {
            clicked.Add(OnCloseDialog);
        }
        if (additionalCallback is not null)
        {
            clicked.Add(additionalCallback);
        }
        clicked.Add(s_clickSound);
        script.Host.SetParent(ButtonsPanel, keepPlace: false);
        ShareRow();
    }

    /// <summary>One or two buttons are as wide as they are drawn. More of them share the row.</summary>
    private void ShareRow()
    {
        const int MostAtFullWidth = 2;
        UiRect[] buttons = [.. ButtonsPanel!.Children.Where(static child => child.GetComponent<ButtonScript>() is not null).Select(static child => child.GetComponent<UiRect>()!)];
        if (buttons.Length > MostAtFullWidth && ButtonsPanel.GetComponent<UiRect>() is { } row)
        {
            float gaps = (ButtonsPanel.GetComponent<Row>()?.Spacing ?? 0) * (buttons.Length - 1);
            float width = (row.Size.X - gaps) / buttons.Length;
            foreach (UiRect button in buttons)
            {
                UiRect words = button.Host.GetComponent<ButtonScript>()!.Text.Rect;
                words.Size = words.Size with { X = words.Size.X * width / button.Size.X };
                button.Size = button.Size with { X = width };
            }
        }
    }
}

/// <summary>Titles, buttons and callbacks in a chain of calls.</summary>
public static class DialogGenericHelper
{
    public static T AddTitle<T>(this T dialog, string text) where T : DialogGeneric2
    {
        dialog.SetTitle(text);
        return dialog;
    }

    public static T AddButton<T>(this T dialog, DialogButtonDef e, Action? additionalCallback = null, bool removeCloseCallback = false) where T : DialogGeneric2
    {
        dialog.AddNewButton(e, additionalCallback, removeCloseCallback);
        return dialog;
    }

    public static T AddButton<T>(this T dialog, SceneObject go, Action? additionalCallback, bool removeCloseCallback) where T : DialogGeneric2
    {
        dialog.AddNewButton(go, additionalCallback, removeCloseCallback);
        return dialog;
    }

    public static T AddCallbackOnCloseButton<T>(this T dialog, Action? callback) where T : DialogGeneric2
    {
        dialog.SetCallbackOnCloseButton(callback);
        return dialog;
    }
}
