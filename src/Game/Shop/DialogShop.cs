namespace TavinWendle;

/// <summary>The shop.</summary>
public sealed class DialogShop
{
    /// <summary>The goods of the starter pack are being handed over.</summary>
    public static bool IsStarterPack
    {
        get => RunningGame.Single<State>().IsStarterPack;
        set => RunningGame.Single<State>().IsStarterPack = value;
    }

    private sealed class State
    {
        public bool IsStarterPack { get; set; }
    }
}
