/*
 * Wires up the properties of objects and other parts in two phases. While elements are read,
 * AddNew remembers each part with the ids it may use, and Write and MarkSet note which of its
 * properties have been given. Finish then goes through the parts: Resolve turns a written word
 * into an object, a list, a call or a link, and Look searches by the property's own name where
 * nothing was written. Finish must come after the last object is read, since ids may point
 * forward. Links is complete only after Finish.
 */
using System.Text.RegularExpressions;

namespace TavinWendle.Engine;

/// <summary>
/// Joins the objects of one template or scene once all of them are there: what is written by id, and what is not written
/// but has the name of a property.
/// </summary>
internal sealed partial class Wiring(Library library, Func<string, SceneObject?> templates)
{
    /// <summary>
    /// Keyed by identity, so two parts that happen to compare equal keep separate words. The inner
    /// key is the property's name.
    /// </summary>
    private readonly Dictionary<object, Dictionary<string, Written>> m_written = new(ReferenceEqualityComparer.Instance);
    private readonly HashSet<object> m_known = new(ReferenceEqualityComparer.Instance);
    private readonly List<(object Part, SceneObject Host, IdScope Scope, ContentPlace Place)> m_parts = [];

    public bool IsScene { get; set; }

    /// <summary>References that are met in other files of the scene.</summary>
    public List<SceneLink> Links { get; } = [];

    /// <summary>
    /// An interface that counts as a list is no reference itself; callers unwrap its item type
    /// first.
    /// </summary>
    public static bool IsReference(Type type) =>
        type == typeof(SceneObject) || typeof(Component).IsAssignableFrom(type) || (type.IsInterface && ContentValues.ItemType(type) is null);

    /// <summary>The object itself or its component of that kind.</summary>
    public static object? As(SceneObject? thing, Type kind) =>
        thing is null || kind == typeof(SceneObject) ? thing : thing.ComponentList.Find(kind.IsInstanceOfType);

    /// <summary>The first call counts: it comes from the file that brought the part.</summary>
    public void AddNew(object part, SceneObject host, IdScope scope, ContentPlace place)
    {
        // An outer element that fills a copy meets the copy's components again. Ignoring them here
        // keeps the inner file's ids and place for them.
        if (m_known.Add(part))
        {
            m_parts.Add((part, host, scope, place));
        }
    }

    /// <summary>The property has its value already.</summary>
    public void MarkSet(object part, AuthoredProperty property) => Write(part, property, default);

    /// <summary>The property gets its value when all objects are there. A later word replaces an earlier one.</summary>
    public void Write(object part, AuthoredProperty property, Written written)
    {
        if (!m_written.TryGetValue(part, out Dictionary<string, Written>? properties))
        {
            m_written[part] = properties = [];
        }
        properties[property.Name] = written;
    }

    public void Finish()
    {
        foreach ((object part, SceneObject host, IdScope scope, ContentPlace place) in m_parts)
        {
            Dictionary<string, Written>? written = m_written.GetValueOrDefault(part);
            foreach (AuthoredProperty property in Authored.Of(part.GetType()).Properties)
            {
                // Three cases: no entry means search by name, an entry with text is resolved, and
                // an entry without text comes from MarkSet and is left alone, so the value already
                // set survives.
                if (written is null || !written.TryGetValue(property.Name, out Written word))
                {
                    Look(part, host, property, scope, place);
                }
                else if (word.Text is not null)
                {
                    Resolve(part, property, word);
                }
            }
        }
    }

    private void Resolve(object part, AuthoredProperty property, Written word)
    {
        if (property.Type == typeof(Call))
        {
            property.Set(part, ReadCall(word));
            return;
        }
        Type? item = ContentValues.ItemType(property.Type);
        Type kind = item ?? property.Type;
        // Such a word names something in another file, so no id is looked up. The property stays
        // unset here, and the link carries the owner and the text onwards.
        if (word.Text!.StartsWith('@'))
        {
            if (part is Component owner)
            {
                Links.Add(new SceneLink(owner, property, word.Text));
            }
            return;
        }
        List<object?> found = [];
        // A single reference takes the whole text as one id. A list is split, so "a, b" gives "a"
        // and "b"; the empty piece between comma and blank is dropped.
        foreach (string id in item is null ? [word.Text] : word.Text.Split([' ', ',', '\n'], StringSplitOptions.RemoveEmptyEntries))
        {
            object[] fits = [.. Candidates(id, word).Select(thing => As(thing, kind)).OfType<object>()];
            if (fits.Length == 0)
            {
                // Tells a wrong kind from a wrong id: candidates that exist but lack the component
                // get the first message, and only an unknown id gets a spelling hint.
                Fault(word.Place, Candidates(id, word).Any()
                    ? $"\"{id}\" has no {kind.Name} for \"{property.Name}\""
                    : $"there is no object or template \"{id}\"{Nearest.Hint(id, word.Scope.Ids.Concat(library.Names))}");
            }
            else if (item is null && fits.Length > 1)
            {
                Fault(word.Place, $"{fits.Length} objects have the id \"{id}\"; \"{property.Name}\" takes one");
            }
            found.AddRange(fits);
        }
        // A list is set even when nothing was found, and is then empty. A single property is left
        // untouched in that case, and takes the first fit if there were several.
        if (item is not null)
        {
            property.Set(part, ContentValues.MakeList(property.Type, found));
        }
        else if (found.Count > 0)
        {
            property.Set(part, found[0]);
        }
    }

    private IEnumerable<SceneObject> Candidates(string id, Written word)
    {
        IReadOnlyList<SceneObject> here = word.Scope.Find(id);
        if (here.Count == 0 && word.Inner is not null)
        {
            here = word.Inner.Find(id);
        }
        // The order decides who wins: ids of the file, then ids inside the copy, then a template
        // of that name, and last the objects inside copies in this file.
        return here.Count > 0 ? here : templates(id) is { } template ? [template] : [.. word.Scope.Inside(id)];
    }

    /// <summary>A reference that is not written takes the object whose id is the property's name.</summary>
    private void Look(object part, SceneObject host, AuthoredProperty property, IdScope scope, ContentPlace place)
    {
        Type? item = ContentValues.ItemType(property.Type);
        Type kind = item ?? property.Type;
        // Plain values can't be searched for, so all that is left is to report a required one that
        // nobody wrote.
        if (!IsReference(kind))
        {
            if (property.IsRequired)
            {
                Fault(place, $"{part.GetType().Name} needs \"{property.ContentName}\"", outside: true);
            }
            return;
        }
        if (part is not Component)
        {
            return;
        }
        string id = property.ContentName;
        object[] found = Fitting(scope.Here(id), kind);
        // Only a required property searches further: first inside copies, then among the host's
        // other components. The part itself is left out, so it can't be wired to itself.
        if (found.Length == 0 && property.IsRequired)
        {
            found = Fitting(scope.Inside(id), kind);
            if (found.Length == 0 && kind != typeof(SceneObject))
            {
                found = [.. host.ComponentList.Where(other => other != part && kind.IsInstanceOfType(other))];
            }
        }
        if (item is not null && found.Length > 0)
        {
            property.Set(part, ContentValues.MakeList(property.Type, found));
        }
        else if (found.Length == 1)
        {
            // One fit is needed here, unlike in a list, which takes all. An optional property with
            // no fit stays unset without a report.
            property.Set(part, found[0]);
        }
        else if (found.Length > 1 || property.IsRequired)
        {
            string which = found.Length > 1 ? $"{found.Length} objects fit" : "nothing fits";
            Fault(place, $"{part.GetType().Name} needs one {kind.Name} as \"{id}\", and {which}; write {id}=\"...\" or give an object this id",
                outside: found.Length == 0);
        }
    }

    private static object[] Fitting(IEnumerable<SceneObject> things, Type kind) => [.. things.Select(thing => As(thing, kind)).OfType<object>()];

    private Call ReadCall(Written word)
    {
        // For "door.Open 3" the path is "door." and loses its dot, the operation is "Open" and the
        // argument is the number 3. Without a path the call starts from the object on which it was
        // written.
        Match match = CallText().Match(word.Text!);
        string path = match.Groups["path"].Value.TrimEnd('.');
        object? argument = match.Groups["argument"] is { Success: true } group ? ReadArgument(group.Value) : null;
        if (path.StartsWith('@'))
        {
            // The object lies in another file, so no target is sought and a missing operation
            // isn't reported here.
            return new Call(match.Groups["operation"].Value, argument) { From = word.Host, Elsewhere = path[1..] };
        }
        SceneObject? from = path.Length == 0 ? word.Host : Candidates(path, word).FirstOrDefault();
        Call call = new(match.Groups["operation"].Value, argument) { From = from };
        call.Target = call.FindTarget();
        // A template may be put below an object that has the operation; a scene is complete.
        if (call.Target is null && (IsScene || !ComponentTypes.All.Any(type => Operations.Find(type, call.Operation) is not null)))
        {
            // The names for the hint are gathered from the object that holds the word and its
            // parents, even if the path named another object.
            IEnumerable<string> known = Above(word.Host).SelectMany(static thing => thing.ComponentList)
                .SelectMany(static component => Operations.NamesOf(component.GetType()));
            Fault(word.Place, $"no object from here upwards has the operation \"{call.Operation}\"{Nearest.Hint(call.Operation, known)}", outside: true);
        }
        return call;
    }

    private static IEnumerable<SceneObject> Above(SceneObject? thing)
    {
        for (; thing is not null; thing = thing.Parent)
        {
            yield return thing;
        }
    }

    /// <summary>
    /// Only lower-case "true" and "false" become booleans. Whole numbers that fit an int become
    /// one; anything else, such as "1.5", stays text.
    /// </summary>
    private static object ReadArgument(string text) => text switch
    {
        "true" => true,
        "false" => false,
        _ => int.TryParse(text, out int number) ? number : text,
    };

    private void Fault(ContentPlace place, string text, bool outside = false) =>
        library.Report(new ContentFault(place, text) { MayBeMendedOutside = outside });

    /// <summary>A name of an object with a dot, if another one is meant; the operation; a blank and its argument.</summary>
    [GeneratedRegex(@"^(?<path>@[^.]+\.|(\w+\.)+)?(?<operation>[^\s.]+)(\s+(?<argument>.+))?$", RegexOptions.ExplicitCapture)]
    private static partial Regex CallText();
}

/// <summary>A word for a property: where it stands and which ids it can mean.</summary>
internal readonly record struct Written(string? Text, ContentPlace Place, SceneObject Host, IdScope Scope, IdScope? Inner);
