namespace TavinWendle;

/// <summary>The souls that a level file puts on one cell and layer.</summary>
public class SoulGroupContainer
{
    public CellPoint Point { get; set; }

    public int LayerIndex { get; set; }

    public string EntityId { get; set; } = "none";

    public List<Config.Container> SoulContainers { get; } = [];

    public virtual void AddSoulContainer(Config.Container def) => SoulContainers.Add(def);
}
