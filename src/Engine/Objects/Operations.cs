/*
 * Finds a component's method by name through reflection and calls it with a loosely typed
 * argument. Call asks Find for the method, lets Fit turn the argument into the parameter's type,
 * and invokes it. Find keeps its answers, misses included, per type and name, so each search
 * result is reused.
 */
using System.Collections.Concurrent;
using System.Globalization;
using System.Reflection;

namespace TavinWendle.Engine;

/// <summary>Calls of operations by their name, with no argument or one.</summary>
public static class Operations
{
    private const BindingFlags Own =
        BindingFlags.Instance | BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    private static readonly ConcurrentDictionary<(Type, string), MethodInfo?> s_found = new();

    /// <summary>The operation of exactly this name, own ones before inherited ones.</summary>
    public static MethodInfo? Find(Type type, string name) => s_found.GetOrAdd((type, name), static key =>
    {
        // Stops before Component, so its own methods cannot be reached by name. Going level by
        // level also finds private methods of base classes, which a single query on the derived
        // type leaves out.
        for (Type? at = key.Item1; at is not null && at != typeof(Component); at = at.BaseType)
        {
            foreach (MethodInfo method in at.GetMethods(Own))
            {
                if (method.Name == key.Item2 && method.GetParameters().Length <= 1 && !method.IsGenericMethod)
                {
                    return method;
                }
            }
        }
        return null;
    });

    /// <summary>Everything that can be called by name, for hints.</summary>
    public static IEnumerable<string> NamesOf(Type type)
    {
        for (Type? at = type; at is not null && at != typeof(Component); at = at.BaseType)
        {
            foreach (MethodInfo method in at.GetMethods(Own))
            {
                // Property and event accessors are left out of the hints, though Find accepts
                // them.
                if (!method.IsSpecialName && method.GetParameters().Length <= 1)
                {
                    yield return method.Name;
                }
            }
        }
    }

    /// <summary>False if the component has no such operation. A failure inside it is logged.</summary>
    public static bool Call(Component component, string name, object? argument = null)
    {
        if (Find(component.GetType(), name) is not { } method)
        {
            return false;
        }
        // Fit runs inside the try too: an argument that cannot be converted is logged like a
        // failure of the operation, and the answer is still true.
        try
        {
            ParameterInfo[] parameters = method.GetParameters();
            method.Invoke(component, parameters.Length == 0 ? [] : [Fit(argument, parameters[0])]);
        }
        catch (Exception error)
        {
            Log.Failure((error as TargetInvocationException)?.InnerException ?? error, component, name);
        }
        return true;
    }

    private static object? Fit(object? argument, ParameterInfo parameter)
    {
        Type type = parameter.ParameterType;
        if (argument is null)
        {
            // Nothing given: the declared default, else the zero value of a value type, else null.
            return parameter.HasDefaultValue ? parameter.DefaultValue : type.IsValueType ? Activator.CreateInstance(type) : null;
        }
        if (type.IsInstanceOfType(argument))
        {
            return argument;
        }
        // "1.5" for a float gives 1.5 whatever the system's language; enum names must match in
        // case.
        return type.IsEnum
            ? Enum.Parse(type, argument.ToString()!)
            : Convert.ChangeType(argument, type, CultureInfo.InvariantCulture);
    }
}
