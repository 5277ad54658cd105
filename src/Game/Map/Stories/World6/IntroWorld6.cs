namespace TavinWendle;

/// <summary>Mittenfell tells its beginning as a story of its own.</summary>
public sealed class IntroWorld6 : BasicIntro
{
    public override void StartIntro() => CompleteIntro();
}
