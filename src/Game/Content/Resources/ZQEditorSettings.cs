namespace TavinWendle;

/// <summary>Settings that the build writes and the game only reads, from the file zq/NAME.res.</summary>
public abstract class ZQEditorSettings<T> where T : ZQEditorSettings<T>, new()
{
    /// <summary>Nothing while there is no such file.</summary>
    public static T? Instance
    {
        get
        {
            if (!RunningGame.HasSingle<T>() && ShippedFiles.ReadText($"zq/{new T().GetResourceName()}.res") is { } text)
            {
                RunningGame.SetSingle(Json.Read<T>(text)!);
            }
            return RunningGame.HasSingle<T>() ? RunningGame.Single<T>() : null;
        }
    }

    public virtual string GetResourceName() => "defaultsettings";
}
