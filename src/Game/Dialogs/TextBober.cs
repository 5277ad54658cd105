namespace TavinWendle;

/// <summary>One of the figures says something.</summary>
public partial class TextBober
{
    public static void CreateAndShow(string text)
    {
    }
}
