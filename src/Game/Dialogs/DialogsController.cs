namespace TavinWendle;

/// <summary>The stack of open dialogs.</summary>
public sealed class DialogsController
{
    public static DialogsController Instance => RunningGame.Single<DialogsController>();

    public int GetCountDialogs() => 0;

    public void UnSubscribeEvents()
    {
    }

    public void CloseLastDialogUsingBackKey()
    {
    }
}
