using System.Diagnostics.CodeAnalysis;

namespace TavinWendle.Engine;

/// <summary>Tells what still lives. A destroyed thing can be read and written, but nothing of it shows.</summary>
public static class Living
{
    public static bool Exists([NotNullWhen(true)] this Component? thing) => thing is { IsGone: false };

    public static bool Exists([NotNullWhen(true)] this SceneObject? thing) => thing is { IsDestroyed: false };

    /// <summary>The thing itself while it lives, else nothing: <c>piece.OrNone()?.Show()</c>.</summary>
    public static T? OrNone<T>(this T? thing) where T : class => IsGone(thing) ? null : thing;

    /// <summary>For targets of any kind: only components and scene objects can be gone.</summary>
    internal static bool IsGone(object? thing) => thing switch
    {
        null => true,
        Component component => component.IsGone,
        SceneObject sceneObject => sceneObject.IsDestroyed,
        _ => false,
    };
}
