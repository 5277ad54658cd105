namespace TavinWendle;

/// <summary>Shows what lies over a cell, such as fog.</summary>
public class CellModifier : Component, ICellModifier
{
    [Doc("What it shows.")]
    public List<CellModifierType> Modifiers { get; set; } = [];

    public CellModifierType CurrentType { get; set; }

    protected override void OnCreated()
    {
        foreach (CellModifierType modifier in Modifiers)
        {
            CurrentType |= modifier;
        }
    }
}

/// <summary>A view of something that lies over a cell.</summary>
public interface ICellModifier;

/// <summary>A cloud of the swarm.</summary>
public sealed class SwarmCellModifier : CellModifier
{
    private const float SecondsToHide = 1;

    [Required, Doc("The cloud.")]
    public SpriteRenderer CloudSprite { get; set; } = null!;

    /// <summary>Fades away and tells how long that takes.</summary>
    public float AnimateHide()
    {
        Tweens.Kill(this);
        Tweens.Sequence(this).Then(CloudSprite.FadeTo(0, SecondsToHide));
        return SecondsToHide;
    }
}
