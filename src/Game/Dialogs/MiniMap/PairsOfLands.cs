namespace TavinWendle;

/// <summary>A wide window has room for all lands at once: there two stand side by side, and the next two below them.</summary>
[Needs(typeof(Column)), Needs(typeof(FitContent))]
public sealed class PairsOfLands : Component
{
    private const int Across = 2;

    private bool? m_isWide;

    [Required, Doc("Size of a land in such a pair.")] public float Scale { get; set; }
    [Doc("Room between two lands.")] public float Spacing { get; set; }

    protected override void OnFrame()
    {
        bool isWide = BoardCamera.IsWide;
        List<SceneObject> lands = [.. Host.FindAll<MiniMapItem>().Select(static land => land.Host)];
        if (isWide != m_isWide)
        {
            m_isWide = isWide;
            GetComponent<Column>()!.Enabled = GetComponent<FitContent>()!.Enabled = !isWide;
            lands.ForEach(land => land.Scale = new Vector3(isWide ? Scale : 1));
        }
        if (isWide)
        {
            Place(lands);
        }
    }

    private void Place(List<SceneObject> lands)
    {
        Vector2 step = (lands[0].Rect!.FullSize * Scale) + new Vector2(Spacing);
        int rows = (lands.Count + Across - 1) / Across;
        Host.Rect!.FullSize = new Vector2(step.X * Across, (step.Y * rows) + Spacing);
        for (int i = 0; i < lands.Count; i++)
        {
            // The last one stands in the middle if it has no neighbour.
            float across = i == lands.Count - 1 && i % Across == 0 ? 0 : (i % Across) - 0.5f;
            lands[i].LocalPosition = new Vector3(across * step.X, -Spacing - ((i / Across) + 0.5f) * step.Y, 0);
        }
    }
}
