namespace TavinWendle;

/// <summary>The view of an effect that lasts some moves.</summary>
public abstract class PieceBuff : SoulController
{
    public virtual void Process() { }
}
