namespace TavinWendle;

/// <summary>Where a developer finds the files that another one has sent him: in a folder beside the progress.</summary>
internal sealed class SharedFolder
{
    private const string Folder = "Shared";

    public void Share(string[] names, string[] contents)
    {
        Files.DeleteFolder(Folder);
        foreach ((string name, string content) in names.Zip(contents))
        {
            if (Files.PathIn(Folder, name) is { } path)
            {
                Files.WriteText(path, content);
            }
        }
        StandardDialogsFactory.ShowWithTitleMessageAndOk("Shared", Files.FullPath(Folder) ?? "There is no data folder.");
    }
}
