namespace TavinWendle;

/// <summary>The scene that the program opens by itself. It brings everything along that outlives all others.</summary>
public static class FirstScene
{
    public const string Name = "First";

    public static void Open()
    {
        PackCache.Current.TellDamaged = VariantLoader.OnDamaged;
        try
        {
            ShippedFiles.Check();
            InstalledPacks.Begin();
            Scene.Load(Name);
        }
        catch (Exception error)
        {
            Log.Error($"the first files of the game can't be opened: {error}");
            Device.GiveUp(PlayerNotice.GameIsDamaged);
        }
    }
}
