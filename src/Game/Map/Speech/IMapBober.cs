namespace TavinWendle;

/// <summary>Somebody who speaks when the story of his object is in a certain state.</summary>
public interface IMapBober
{
    FsmState State { get; }

    void Show();
}
