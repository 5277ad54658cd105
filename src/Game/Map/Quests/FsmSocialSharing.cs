namespace TavinWendle;

/// <summary>Lets the player tell friends of what was reached, and then the story goes on.</summary>
[ContentName("Share")]
public sealed class FsmSocialSharing : Component
{
    public void Share()
    {
    }
}
