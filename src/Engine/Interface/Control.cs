namespace TavinWendle.Engine;

/// <summary>Something in the interface that a player can use.</summary>
public abstract class Control : Component
{
    private bool m_interactable = true;

    [Doc("Whether it can be used.")]
    public bool Interactable
    {
        get => m_interactable;
        set
        {
            m_interactable = value;
            ShowState();
        }
    }

    /// <summary>It and all groups above it can be used.</summary>
    public bool CanBeUsed
    {
        get
        {
            for (SceneObject? at = Host; at is not null; at = at.Parent)
            {
                if (at.GetComponent<CanvasGroup>() is { Interactable: false })
                {
                    return false;
                }
            }
            return m_interactable && IsActive;
        }
    }

    /// <summary>Shows how things stand: normal, highlighted, pressed or disabled.</summary>
    private protected virtual void ShowState() { }
}
