namespace TavinWendle;

/// <summary>Clinkstone begins with a story, the one of the three doors. This only notes that the player has come.</summary>
public sealed class IntroWorld5 : BasicIntro
{
    public override void StartIntro() => CompleteIntro();
}
