namespace TavinWendle;

/// <summary>For the map of an eighth land: it begins at once, like those before it.</summary>
public sealed class IntroWorld8 : BasicIntro
{
    public override void StartIntro() => CompleteIntro();
}
