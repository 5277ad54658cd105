/*
 * Holds the steps that the path methods of the tree share. Find looks up one name in one
 * container, Read turns the item found into the wanted type or throws, and SetValueInternal
 * creates or changes an item and then announces it. Reading and writing each allow a few
 * conversions between kinds, and these differ; anything else ends in the exception from Mismatch.
 */
using TavinWendle;

namespace Config;

/// <summary>One level of the tree: finding, reading and storing a single item.</summary>
public sealed partial class Container
{
    /// <summary>Puts a ready item at a path, in the place of what was there. The containers on its way are made.</summary>
    public void SetItem(string path, IConfigSerializableItem item)
    {
        Container owner = this;
        string[] names = path.Split('/');
        foreach (string name in names[..^1])
        {
            if (owner.Find(name) is null)
            {
                owner.SetValueInternal(name, new Container());
            }
            owner = Read<Container>(owner.Find(name), name);
        }
        // Unlike SetValueInternal this does not compare kinds, so a leaf may take the place of a
        // container. Only the direct owner announces the change, not the container on which the
        // call was made.
        owner.m_paramsDictionary[names[^1]] = item;
        owner.Announce(names[^1]);
    }

    /// <summary>
    /// Looks up by span, so that walking along a path needs no new string for each part.
    /// </summary>
    private IConfigSerializableItem? Find(ReadOnlySpan<char> name) =>
        m_paramsDictionary.GetAlternateLookup<ReadOnlySpan<char>>().TryGetValue(name, out IConfigSerializableItem? item) ? item : null;

    /// <summary>
    /// A missing part gives null, but a part that holds a leaf where a container is needed throws.
    /// On success the name is the last part of the path, ready for error messages.
    /// </summary>
    private IConfigSerializableItem? FindByPath(string path, out ReadOnlySpan<char> name)
    {
        Container owner = this;
        name = path;
        for (int end; (end = name.IndexOf('/')) >= 0; name = name[(end + 1)..])
        {
            if (owner.Find(name[..end]) is not { } next)
            {
                return null;
            }
            owner = Read<Container>(next, name[..end]);
        }
        return owner.Find(name);
    }

    /// <summary>
    /// The exact kind is tried first. Beyond it, a piece type can be read as an int and an int as a
    /// piece type; a long read as an int throws, even if the number would fit.
    /// </summary>
    private static T Read<T>(IConfigSerializableItem? item, ReadOnlySpan<char> name) => item switch
    {
        Value<T> leaf => leaf.GetValue(),
        Container container when container is T same => same,
        PieceTypeValue piece when (int)piece.GetValue() is T number => number,
        IntValue number when typeof(T) == typeof(PieceType) => (T)(object)(PieceType)number.GetValue(),
        null => throw new KeyNotFoundException($"Field not found: {name}"),
        _ => throw Mismatch<T>(item, name),
    };

    /// <summary>
    /// Takes one name, not a path. An existing item keeps its kind, while a new one gets the class
    /// that Factory has for T. If either step throws, nothing is announced.
    /// </summary>
    private void SetValueInternal<T>(string name, T value)
    {
        if (name.Length == 0)
        {
            throw new ArgumentException("an item needs a name");
        }
        if (m_paramsDictionary.TryGetValue(name, out IConfigSerializableItem? item))
        {
            try
            {
                Replace(item, name, value);
            }
            catch (Exception error)
            {
                Log.Error($"Error in SetValueInternal<T> for name: '{name}'\n{error.Message}\n{error.StackTrace}");
                throw;
            }
        }
        else if (value is Container container)
        {
            // The container itself is stored, not a copy, so later changes by the caller appear in
            // this tree.
            m_paramsDictionary.Add(name, container);
        }
        else
        {
            Value<T> leaf = (Value<T>)Factory.CreateByHandledType(typeof(T));
            leaf.SetValue(value);
            m_paramsDictionary.Add(name, leaf);
        }
        Announce(name);
    }

    /// <summary>
    /// A leaf is changed in place and stays the same object. An int 7 written to a LongValue
    /// becomes a long, but a long 7 written to an IntValue throws. A PieceType written to an
    /// IntValue throws too, although reading allows that pair.
    /// </summary>
    private void Replace<T>(IConfigSerializableItem item, string name, T value)
    {
        if (item is Value<T> same)
        {
            same.SetValue(value);
            return;
        }
        switch (item, value)
        {
            // The old container is replaced whole; its items are not merged into the new one.
            case (Container, Container container):
                m_paramsDictionary[name] = container;
                break;
            case (ObscuredIntValue leaf, int number):
                leaf.SetValue(number);
                break;
            case (ObscuredLongValue leaf, long number):
                leaf.SetValue(number);
                break;
            case (LongValue leaf, int number):
                leaf.SetValue(number);
                break;
            case (FloatValue leaf, int number):
                leaf.SetValue(number);
                break;
            case (FloatValue leaf, long number):
                leaf.SetValue(number);
                break;
            case (PieceTypeValue leaf, int number):
                leaf.SetValue((PieceType)number);
                break;
            default:
                throw Mismatch<T>(item, name);
        }
    }

    private static InvalidCastException Mismatch<T>(IConfigSerializableItem item, ReadOnlySpan<char> name)
    {
        string held = item is IValueType leaf ? leaf.CurrentValueType.Name : nameof(Container);
        return new InvalidCastException($"\"{name}\" holds {held}, not {typeof(T).Name}");
    }
}
