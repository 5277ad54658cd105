namespace TavinWendle;

/// <summary>One thing on the board that may own several souls.</summary>
public class GameBoardEntity
{
    private string? m_uid;

    public int LayerIndex { get; set; }

    /// <summary>The cell or the piece source at which it was registered.</summary>
    public object DefaultPoint { get; set; } = new CellPoint(-1, -1);

    public string Uid
    {
        get
        {
            if (string.IsNullOrEmpty(m_uid))
            {
                m_uid = GenerateUid(DefaultPoint, LayerIndex);
            }
            return m_uid;
        }
        set => m_uid = value;
    }

    public static string GenerateUid(object point, int layerIndex) => $"{point}_{layerIndex}";

    public virtual void Init(object point, int layerIndex)
    {
        LayerIndex = layerIndex;
        DefaultPoint = point;
        m_uid = GenerateUid(point, layerIndex);
    }
}
