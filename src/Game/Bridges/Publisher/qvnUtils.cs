/*
 * Holds the device's number and the small types that qvnManager uses to place its button: an
 * anchor and a rectangle.
 */
using TavinWendle;

namespace QVNSDK;

public static class qvnUtils
{
    private const string Device = "com.quorvanegames.qvnplinthandroid.qvnUtilsPlinthWrapper";

    /// <summary>
    /// One enum serves both directions, so the compiler accepts LEFT as a vertical anchor.
    /// qvnManager sends the names as text.
    /// </summary>
    public enum qvnAnchorLocation { TOP, CENTER, BOTTOM, LEFT, RIGHT }

    /// <summary>The publisher's number for this device.</summary>
    public static string qvnUDID() => DeviceBridge.Call<string>(Device, "qvnUDID");

    /// <summary>Place and size of the corner button.</summary>
    public sealed class qvnRect(float x, float y, float w, float h)
    {
        public float x = x;
        public float y = y;
        public float w = w;
        public float h = h;

        /// <summary>
        /// Builds a new array from the present values, so later changes to the fields don't reach
        /// it.
        /// </summary>
        public float[] ToArray() => [x, y, w, h];
    }

    public static string? qvnIDFV() => throw new NotImplementedException();

    public interface qvnPolicyListener
    {
        void willShowPolicies();

        void onPoliciesCompleted();
    }
}
