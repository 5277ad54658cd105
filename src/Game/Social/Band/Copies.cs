namespace TavinWendle;

/// <summary>Rows that are copied from one of them, which itself stays hidden.</summary>
internal static class Copies
{
    public static void Fit(List<SceneObject> rows, SceneObject template, int count)
    {
        while (rows.Count > count)
        {
            rows[^1].Destroy();
            rows.RemoveAt(rows.Count - 1);
        }
        while (rows.Count < count)
        {
            SceneObject row = template.Copy(template.Parent);
            row.Active = true;
            rows.Add(row);
        }
    }
}
