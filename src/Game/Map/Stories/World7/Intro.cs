namespace TavinWendle;

/// <summary>Northbell begins with Tavin on its road: the story of its fort tells the rest.</summary>
public sealed class IntroWorld7 : BasicIntro
{
    public override void StartIntro() => CompleteIntro();
}
