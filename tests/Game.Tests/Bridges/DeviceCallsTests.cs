using System.Collections;
using System.Reflection;
using QVNSDK;

namespace TavinWendle.Tests.Bridges;

public class DeviceCallsTests
{
    [Fact]
    public void Every_call_to_the_device_has_somebody_who_answers()
    {
        using HeadlessGame game = new() { ExpectsErrors = true };
        List<string> unanswered = [];
        foreach (MethodInfo call in typeof(qvnPurchase).Assembly.GetTypes()
            .Where(static type => type is { Namespace: "QVNSDK", IsAbstract: true, IsSealed: true })
            .SelectMany(static type => type.GetMethods(BindingFlags.Public | BindingFlags.Static | BindingFlags.DeclaredOnly))
            .Where(static method => !method.ContainsGenericParameters))
        {
            try
            {
                call.Invoke(null, [.. call.GetParameters().Select(static parameter => Any(parameter.ParameterType))]);
            }
            catch (TargetInvocationException error) when (error.InnerException is MissingMemberException missing)
            {
                unanswered.Add(missing.Message);
            }
            catch (TargetInvocationException)
            {
                // It was heard; what becomes of nonsense is for others to test.
            }
        }
        Assert.Empty(unanswered);
    }

    private static object? Any(Type type)
    {
        type = type.IsByRef ? type.GetElementType()! : type;
        return type == typeof(string) ? "1"
            : type.IsValueType ? Activator.CreateInstance(type)
            : type.IsArray ? Array.CreateInstance(type.GetElementType()!, 0)
            : type.IsAssignableTo(typeof(IEnumerable)) && type.IsGenericType && type.GetGenericArguments() is [Type item] ? Array.CreateInstance(item, 0)
            : null;
    }
}
