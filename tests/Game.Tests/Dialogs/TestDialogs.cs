namespace TavinWendle.Tests.Dialogs;

/// <summary>A game that shows real dialogs over an empty scene.</summary>
public sealed class TestDialogs : IDisposable
{
    public TestDialogs(Scenes scene = Scenes.Main)
    {
        InstalledPacks.OpenAll("hd");
        ResourceTables.Load();
        SocialUtils.Setup();
        ScenesManager.Instance.CurrentScene = scene;
        new SceneObject("camera").Add<Camera>().Size = Camera.FitSize(640, 960);
        new SceneObject("sounds").Add<AudioManager>();
    }

    public HeadlessGame Game { get; } = new();

    public static DialogsController Stack => DialogsController.Instance;

    /// <summary>The open dialogs from the lowest to the top: order of the canvas and state.</summary>
    public static string Standing => string.Join(" ", Stack.GetDialogs<DialogGeneric2>().Select(static one => $"{one.DialogCanvas.Order}:{one.CurrentDialogState}"));

    public static DialogMessageBox Box(Action? onOk = null, Action? onClose = null) =>
        StandardDialogsFactory.ShowWithTitleMessageAndTwoButtons("Offline", "The outside world does not answer.", "Try again", "Cancel", onOk, onClose);

    /// <summary>Clicks with the pointer, so that only what lies open is hit.</summary>
    public void Click(Component target) => new PlayerHand(Game).Click(Camera.Main.ToScreen(target.Host.Position));

    public void Dispose() => Game.Dispose();
}
