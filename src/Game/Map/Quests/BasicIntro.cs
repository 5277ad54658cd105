namespace TavinWendle;

/// <summary>The scene with which a world begins.</summary>
public class BasicIntro : Component
{
    /// <summary>One plays at the moment: the camera belongs to it.</summary>
    public static bool IsIntro
    {
        get => RunningGame.Single<State>().IsIntro;
        protected set => RunningGame.Single<State>().IsIntro = value;
    }

    private sealed class State
    {
        public bool IsIntro { get; set; }
    }
}
