namespace TavinWendle;

/// <summary>A store may not know yet what it has just sold. Then it is asked again, three times, ever later.</summary>
internal sealed class ConsumptionRetries(Action<string> consume)
{
    private static readonly float[] s_delays = [3, 5, 10];

    private readonly Dictionary<string, int> m_autoretry = [];

    /// <summary>False when all tries were made; the next series begins anew.</summary>
    public bool Start(string productId)
    {
        int made = m_autoretry.GetValueOrDefault(productId);
        if (made >= s_delays.Length)
        {
            Stop(productId);
            return false;
        }
        m_autoretry[productId] = made + 1;
        Tweens.After(s_delays[made], () => consume(productId));
        return true;
    }

    public void Stop(string productId) => m_autoretry.Remove(productId);
}
