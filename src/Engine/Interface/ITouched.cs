using System.Numerics;

namespace TavinWendle.Engine;

/// <summary>
/// Hears the pointer on the touch area or interface element beside it: the press, one drag a frame while it is held,
/// and the release, wherever the pointer is by then. Places are in the world.
/// </summary>
public interface ITouched
{
    void OnPressed(Vector3 at) { }

    void OnDragged(Vector3 at) { }

    void OnReleased(Vector3 at);

    /// <summary>The window has lost the finger, which has clicked and dropped nothing.</summary>
    void OnLost(Vector3 at) { }
}

/// <summary>Hears clicks on the interface element beside it or on anything below it that does not take them itself.</summary>
public interface IClicked
{
    void OnClicked(PointerRecord pointer);
}
