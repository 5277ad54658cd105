using System.Diagnostics;
using System.Reflection;
using System.Runtime.CompilerServices;
using TavinWendle.Engine;

namespace TavinWendle.Desktop;

/// <summary>
/// Compiles the game's methods on a thread of its own, from the first moment on. Otherwise each scene and dialog would
/// stumble over that work when it opens for the first time. A published game brings its code compiled, and does without.
/// </summary>
internal static class Rehearsal
{
    [Conditional("REHEARSAL")]
    public static void Begin() =>
        new Thread(CompileAll) { IsBackground = true, Priority = ThreadPriority.Lowest, Name = nameof(Rehearsal) }.Start();

    private static void CompileAll()
    {
        const BindingFlags all = BindingFlags.Instance | BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;
        foreach (Type type in new[] { typeof(SceneObject).Assembly, typeof(ScenesManager).Assembly }.SelectMany(static assembly => assembly.GetTypes()))
        {
            if (type.ContainsGenericParameters)
            {
                continue;
            }
            foreach (MethodBase method in type.GetMethods(all).Concat<MethodBase>(type.GetConstructors(all)))
            {
                if (!method.IsAbstract && !method.ContainsGenericParameters && method.GetMethodBody() is not null)
                {
                    Compile(method);
                }
            }
        }
    }

    private static void Compile(MethodBase method)
    {
        try
        {
            RuntimeHelpers.PrepareMethod(method.MethodHandle);
        }
        catch (Exception)
        {
            // Whoever calls it finds out what is wrong.
        }
    }
}
