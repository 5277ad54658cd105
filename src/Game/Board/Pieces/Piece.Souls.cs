namespace TavinWendle;

// The views of the souls that follow this piece.
public partial class Piece
{
    private readonly List<SoulController> m_soulsControllers = [];

    public IReadOnlyList<SoulController> SoulsControllers => m_soulsControllers;

    public virtual void RegisterSoulController(SoulController soulController)
    {
        if (!m_soulsControllers.Contains(soulController))
        {
            m_soulsControllers.Add(soulController);
        }
        soulController.CurrentPiece = this;
    }

    public void UnRegisterSoulController(SoulController soulController)
    {
        ReleaseSoulController(soulController);
        soulController.Host.Destroy();
    }

    /// <summary>The badge lives on without the piece.</summary>
    public void ReleaseSoulController(SoulController soulController)
    {
        m_soulsControllers.Remove(soulController);
        soulController.CurrentPiece = null;
    }

    /// <summary>Badges that were added go; views that belong to the piece itself stay.</summary>
    public void ClearSoulControllers()
    {
        foreach (SoulController badge in m_soulsControllers.ToArray())
        {
            if (badge.Host.GetComponent<Piece>() is null)
            {
                UnRegisterSoulController(badge);
            }
        }
    }
}
