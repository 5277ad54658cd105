namespace TavinWendle;

/// <summary>What every dialog can be told.</summary>
public interface IDialogSystem
{
    void StartShowAnimation();
    void StartHideAnimation();
    void CloseDialog();
}
