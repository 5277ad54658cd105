namespace TavinWendle.Engine;

/// <summary>The doors through which the engine calls the game. A failure is logged, and the engine goes on.</summary>
public static class Guard
{
    public static void Run(Action call, object? who, string operation)
    {
        try
        {
            call();
        }
        catch (Exception error)
        {
            Log.Failure(error, who ?? call.Target, operation);
        }
    }

    public static void Run<T>(Action<T> call, T value, object? who, string operation)
    {
        try
        {
            call(value);
        }
        catch (Exception error)
        {
            Log.Failure(error, who ?? call.Target, operation);
        }
    }
}
