/*
 * Lets callers use typed keys in place of bare paths, handing each call to the path method of the
 * same name. The counter overloads take plain numbers and turn them into counters, because the
 * tree keeps the two kinds apart.
 */
namespace Config;

/// <summary>Access by keys that know their kind.</summary>
public sealed partial class Container
{
    /// <summary>The value, or the key's own default. A key without one must be there.</summary>
    public T GetValue<T>(Key<T> key) => key.HasDefault ? GetValue(key.Path, key.Default!) : GetValue<T>(key.Path);

    public T GetValue<T>(Key<T> key, T defaultValue) => GetValue(key.Path, defaultValue);

    public CounterInt GetValue(Key<CounterInt> key, int defaultValue) => GetValue<CounterInt>(key.Path, defaultValue);

    public CounterLong GetValue(Key<CounterLong> key, long defaultValue) => GetValue<CounterLong>(key.Path, defaultValue);

    /// <summary>
    /// The flag matters only for paths with a slash; a direct item is announced in either case.
    /// </summary>
    public void SetValue<T>(Key<T> key, T value, bool isCallOnContainerContentChanged = true) =>
        SetValue(key.Path, value, isCallOnContainerContentChanged);

    /// <summary>
    /// The type is named because a missing item gets its class from it. A leaf made for a plain int
    /// could not be read through this key.
    /// </summary>
    public void SetValue(Key<CounterInt> key, int value, bool isCallOnContainerContentChanged = true) =>
        SetValue<CounterInt>(key.Path, value, isCallOnContainerContentChanged);

    public void SetValue(Key<CounterLong> key, long value, bool isCallOnContainerContentChanged = true) =>
        SetValue<CounterLong>(key.Path, value, isCallOnContainerContentChanged);

    public void ShiftValue(Key<int> key, int amount) => ShiftValue(key.Path, amount);

    /// <summary>
    /// The cast picks the counter overload; the int one would fail to read a counter.
    /// </summary>
    public void ShiftValue(Key<CounterInt> key, int amount) => ShiftValue(key.Path, (CounterInt)amount);

    public void ShiftValue(Key<CounterLong> key, long amount) => ShiftValue(key.Path, (CounterLong)amount);

    /// <summary>
    /// Looks only at the path: an item of another kind counts as well.
    /// </summary>
    public bool IsValueExists<T>(Key<T> key) => IsValueExists(key.Path);

    public bool Remove<T>(Key<T> key) => Remove(key.Path);
}
