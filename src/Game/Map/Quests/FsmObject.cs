namespace TavinWendle;

/// <summary>The story of one object of the map: its name and the state in which it is.</summary>
public partial class FsmObject : Component
{
    [Doc("The first part of all its states.")]
    public string Name { get; set; } = "";
}
