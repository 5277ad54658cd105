namespace TavinWendle;

/// <summary>Sandpocket begins at once: its first scene is a story of its own.</summary>
public sealed class IntroWorld4 : BasicIntro
{
    public override void StartIntro() => CompleteIntro();
}
