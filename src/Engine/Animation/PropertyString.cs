using System.Numerics;
using System.Reflection;

namespace TavinWendle.Engine;

/// <summary>A property of a component that clips change, named alone or as <c>Component.Property</c>.</summary>
internal abstract class PropertyString : PuppetString
{
    private const BindingFlags Public = BindingFlags.Instance | BindingFlags.Public | BindingFlags.IgnoreCase;

    /// <summary>Where several components have the property, the last one wins: a group stands behind what it groups.</summary>
    public static PropertyString? Find(SceneObject thing, string name)
    {
        string[] parts = name.Split('.');
        foreach (Component component in thing.ComponentList.AsEnumerable().Reverse())
        {
            Type type = component.GetType();
            if ((parts.Length == 1 || type.Name == parts[0])
                && type.GetProperty(parts[^1], Public) is { CanWrite: true, CanRead: true } property)
            {
                return To(component, property);
            }
        }
        return null;
    }

    private static PropertyString To(Component component, PropertyInfo property)
    {
        Type type = property.PropertyType;
        if (type == typeof(float))
        {
            return new Typed<float>(component, property, static number => new Vector4(number), static number => number.X, false);
        }
        if (type == typeof(int))
        {
            return new Typed<int>(component, property, static number => new Vector4(number), static number => (int)number.X, true);
        }
        if (type == typeof(bool))
        {
            return new Typed<bool>(component, property, static on => new Vector4(on ? 1 : 0), static number => number.X > 0.5f, true);
        }
        if (type == typeof(Color))
        {
            return new Typed<Color>(component, property, static color => color.ToVector(), Color.FromVector, false);
        }
        return new Word(component, property);
    }

    private sealed class Typed<T> : PropertyString
    {
        private readonly Action<T> m_set;
        private readonly Func<Vector4, T> m_read;

        public Typed(Component component, PropertyInfo property, Func<T, Vector4> write, Func<Vector4, T> read, bool isStepped)
        {
            m_set = property.SetMethod!.CreateDelegate<Action<T>>(component);
            m_read = read;
            IsStepped = isStepped;
            Rest = new TrackValue(write(property.GetMethod!.CreateDelegate<Func<T>>(component)()));
        }

        public override bool IsStepped { get; }

        public override void Show(TrackValue value) => m_set(m_read(value.Number));
    }

    /// <summary>Pictures, texts and whatever else is written as a word. The empty word is what the template says.</summary>
    private sealed class Word : PropertyString
    {
        private readonly Component m_component;
        private readonly PropertyInfo m_property;
        private readonly Dictionary<string, object?> m_values = [];
        private string m_shown = "";

        public Word(Component component, PropertyInfo property)
        {
            m_component = component;
            m_property = property;
            m_values[""] = property.GetValue(component);
            Rest = new TrackValue(default, "");
        }

        public override bool IsStepped => true;

        public override void Show(TrackValue value)
        {
            string word = value.Word ?? "";
            if (word == m_shown)
            {
                return;
            }
            m_shown = word;
            if (!m_values.TryGetValue(word, out object? known))
            {
                m_values[word] = known = ContentValues.Parse(m_property.PropertyType, word);
            }
            m_property.SetValue(m_component, known);
        }
    }
}
