using Backend;

namespace TavinWendle;

/// <summary>Offers a repair of the progress that somebody has prepared for this player.</summary>
public static class DialogClientSupport
{
    public static void ShowStartMessage(ClientSupportDef def, Action? onCancel)
    {
    }
}
