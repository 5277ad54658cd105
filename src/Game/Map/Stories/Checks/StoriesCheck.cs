using System.Xml.Linq;
using Config;

namespace TavinWendle;

/// <summary>What a story names must be there: prices, levels, places, triggers. Else it would stop, or give for nothing, without a word.</summary>
public sealed class StoriesCheck : IContentCheck
{
    private readonly Dictionary<string, string> m_ownerOfTag = [];
    private readonly Dictionary<int, HashSet<string>> m_levels = [];

    public void Check(CheckedContent content)
    {
        if (!content.Data.ContainsKey(nameof(GameData)) || !GameDataCheck.CanBeRead())
        {
            return;
        }
        HashSet<string> names = [.. content.Things.SelectMany(static thing => thing.Value.DescendantsAndSelf().Attributes()
            .Where(static one => one.Name.LocalName is "name" or "id").Select(static one => one.Value).Append(thing.Key))];
        HashSet<string> placed = [.. content.Things.SelectMany(static thing => thing.Value.Descendants("use")).Select(static use => (string?)use.Attribute("t") ?? "")];
        foreach (CheckedStory story in CheckedStory.In(content))
        {
            if (content.Things.First(thing => thing.Value == story.Source).Key is var file && !placed.Contains(file))
            {
                story.Fault(story.Source, $"no map holds this story; write <use t=\"{file}\"/> into that of its land");
            }
            CheckPlaces(story, names);
            CheckMendedStates(story);
            CheckPrices(story);
            CheckLights(story);
            CheckConditions(story);
            CheckLevels(story);
            CheckSpeakers(story);
            CheckFirstWords(story);
            CheckShared(story);
            CheckScenarios(story);
            if (!LosesItsWay(story))
            {
                new StoryRoads(story).Check();
            }
        }
    }

    /// <summary>A misspelt way is named already; what can't be reached without it is no fault of its own.</summary>
    private static bool LosesItsWay(CheckedStory story) => story.Source.Elements("state").Elements()
        .Any(step => ComponentTypes.Find(step.Name.LocalName) is null
            || (string?)step.Attribute(step.Name.LocalName == "Go" ? "to" : "next") is var state
                && (state is null ? step.Name.LocalName == "Go" : !Enum.GetNames(story.States).Contains(state.Split(':')[^1])));

    private void CheckPrices(CheckedStory story)
    {
        HashSet<string> tags = [];
        foreach (XElement price in story.Source.Elements("Price"))
        {
            string tag = (string?)price.Attribute("tag") ?? "";
            tags.Add(tag);
            if (tag.Length == 0 || tag.Contains('@'))
            {
                story.Fault(price, $"a price needs a tag without \"@\", not \"{tag}\"");
            }
            else if (!m_ownerOfTag.TryAdd(tag, story.Name))
            {
                story.Fault(price, $"\"{m_ownerOfTag[tag]}\" has the price \"{tag}\" already, so this one would count as paid; take another tag");
            }
            string key = $"{story.Name}_{tag}";
            if (price.Attribute("prices") is null && !GameData.Instanse.QuestsPrices.Exists(row => row.Key == key && row.Prices.Count > 0))
            {
                story.Fault(price, $"the table QuestsPrices has no \"{key}\"{Nearest.Hint(key, GameData.Instanse.QuestsPrices.Select(static row => row.Key))}");
            }
        }
        foreach (XElement element in story.Source.Descendants())
        {
            string? tag = (string?)element.Attribute("price") ?? PaidIn((string?)element.Attribute("when"));
            if (tag is not null && !tags.Contains(tag))
            {
                story.Fault(element, $"there is no <Price tag=\"{tag}\"/> here, so it would cost nothing{Nearest.Hint(tag, tags)}");
            }
        }
    }

    /// <summary>While a price is collected, the levels of each of its currencies are lit: nobody could tell where the dark one comes from.</summary>
    private static void CheckLights(CheckedStory story)
    {
        foreach (XElement light in story.Source.Elements("state").Elements("Light").Where(static light => light.Attribute("currency") is not null))
        {
            string? tag = light.Parent!.Elements("Go").Select(static way => PaidIn((string?)way.Attribute("when"))).FirstOrDefault(static one => one is not null);
            if (tag is null || story.Thing.GetComponents<PriceContainer>().FirstOrDefault(price => price.Tag == tag) is not { } container)
            {
                continue;
            }
            List<Price> prices = container.OwnPrices.Count > 0 ? container.OwnPrices : GameData.Instanse.QuestsPrices.Find(row => row.Key == $"{story.Name}_{tag}")?.Prices ?? [];
            string?[] lit = [(string?)light.Attribute("currency"), (string?)light.Attribute("currency2")];
            foreach (Price price in prices.Where(price => !lit.Contains(price.Currency.ToString())))
            {
                story.Fault(light, $"no level is lit that pays \"{price.Currency}\", which \"{tag}\" costs too");
            }
        }
    }

    private static string? PaidIn(string? conditions) =>
        conditions?.Split(',', StringSplitOptions.TrimEntries).Where(static one => one.StartsWith("can ", StringComparison.Ordinal)).Select(static one => one.Split(' ')[^1]).FirstOrDefault();

    private static void CheckConditions(CheckedStory story)
    {
        foreach (XElement way in story.Source.Descendants("Go"))
        {
            if (FsmConditions.FindFault((string?)way.Attribute("when") ?? "") is { } fault)
            {
                story.Fault(way, fault);
            }
        }
    }

    private void CheckLevels(CheckedStory story)
    {
        if (!m_levels.TryGetValue(story.World, out HashSet<string>? levels))
        {
            Type engine = MapUtils.GetMapInfo(story.World)!.LevelsControllerEngineType;
            levels = m_levels[story.World] = [.. LevelsController.ChangeLevelsEngine(engine, false, false).Levels.Keys];
        }
        foreach (XElement element in story.Source.Descendants())
        {
            foreach (string level in LevelsIn(element).Where(level => !levels.Contains(level)))
            {
                story.Fault(element, $"this land has no level \"{level}\"{Nearest.Hint(level, levels)}");
            }
        }
    }

    private static IEnumerable<string> LevelsIn(XElement element)
    {
        IEnumerable<string?> named = element.Name.LocalName switch
        {
            "Go" => ((string?)element.Attribute("when") ?? "").Split(',', StringSplitOptions.TrimEntries)
                .Where(static one => one.Contains(' ') && !one.StartsWith("can ", StringComparison.Ordinal) && FsmConditions.FindFault(one) is null).Select(static one => one.Split(' ', ':')[0]),
            "Block" => [(string?)element.Attribute("level")],
            "Light" => ((string?)element.Attribute("levels") ?? "").Split(' ').Select(static one => one.Split(':')[0])
                .Concat(((string[])["from", "to", "from2", "to2"]).Select(name => (string?)element.Attribute(name))),
            "Want" => [(string?)element.Attribute("from"), (string?)element.Attribute("to")],
            _ => element.Attributes().Where(static one => one.Name.LocalName.EndsWith("Levels", StringComparison.Ordinal)).SelectMany(static one => one.Value.Split(' ')),
        };
        return named.Where(static level => !string.IsNullOrEmpty(level)).OfType<string>();
    }

    private static void CheckSpeakers(CheckedStory story)
    {
        foreach (XElement state in story.Source.Elements("state"))
        {
            foreach (XElement speech in state.Elements().Where(static one => one.Attribute("at") is { Value: not "hero" }))
            {
                string at = speech.Attribute("at")!.Value;
                if (story.Thing.Find(at) is null)
                {
                    IEnumerable<string> ids = story.Source.Descendants().Select(static one => (string?)one.Attribute("id")).OfType<string>();
                    story.Fault(speech, $"there is nobody with the id \"{at}\" who could say this{Nearest.Hint(at, ids)}");
                }
            }
            foreach (IGrouping<string, XElement> same in state.Elements().GroupBy(KindOf).Where(static same => same.Key.Length > 0 && same.Count() > 1))
            {
                story.Fault(same.Last(), $"a state has one {same.Key}; give this one a state of its own");
            }
        }
    }

    /// <summary>A line's first word with a colon names its speaker, and is not said.</summary>
    private static void CheckFirstWords(CheckedStory story)
    {
        foreach (XElement speech in story.Source.Elements("state").Elements().Where(static one => one.Name.LocalName is "Hello" or "Ask" or "Make" or "Say"))
        {
            string[] speakers = speech.Name.LocalName == "Say" ? Enum.GetNames<TextBoberEnum>() : [];
            foreach (string line in (ContentFile.WordsOf(speech, keepLines: true) ?? "").Split('\n', StringSplitOptions.TrimEntries))
            {
                string first = line.Split(' ')[0];
                if (first.EndsWith(':') && !speakers.Contains(first[..^1]))
                {
                    string cure = speakers.Length > 0 ? $"write the speaker before it, such as \"Tavin: {first}\"" : "begin with another word";
                    story.Fault(speech, $"\"{first}\" would be taken for a speaker's name and not be said; {cure}{Nearest.Hint(first[..^1], speakers)}");
                }
            }
        }
    }

    /// <summary>Places elsewhere on the map, such as "@smithButton".</summary>
    private static void CheckPlaces(CheckedStory story, HashSet<string> names)
    {
        foreach (XAttribute written in story.Source.DescendantsAndSelf().Attributes().Where(static one => one.Value.StartsWith('@')))
        {
            foreach (string place in written.Value.Split(',', StringSplitOptions.TrimEntries).Select(static one => one.TrimStart('@').Split('/', '.')[0]))
            {
                if (!names.Contains(place))
                {
                    story.Fault(written.Parent!, $"nothing on the map is called \"{place}\"{Nearest.Hint(place, names)}");
                }
            }
        }
    }

    /// <summary>A state that is not found would show the thing broken again.</summary>
    private static void CheckMendedStates(CheckedStory story)
    {
        string[] states = Enum.GetNames(story.States);
        foreach (XAttribute written in story.Source.Elements().Attributes("statesWhenRebuilded"))
        {
            foreach (string state in written.Value.Split(' ', StringSplitOptions.RemoveEmptyEntries).Except(states))
            {
                story.Fault(written.Parent!, $"{story.Name} has no state \"{state}\"{Nearest.Hint(state, states)}");
            }
        }
    }

    private static void CheckShared(CheckedStory story)
    {
        IEnumerable<string> known = GameData.Instanse.SharingData.Select(static shared => shared.Uid);
        foreach (XElement share in story.Source.Descendants("Share").Where(share => !known.Contains((string?)share.Attribute("content"))))
        {
            string content = (string?)share.Attribute("content") ?? "";
            story.Fault(share, $"the table SharingData has no \"{content}\"{Nearest.Hint(content, known)}");
        }
    }

    private static string KindOf(XElement element) => element.Name.LocalName switch
    {
        "Hello" or "Ask" or "Make" when element.Attribute("tagForFsm") is null => "bubble",
        "Say" or "MapBober" => "speaker",
        "Light" => "Light",
        _ => "",
    };

    private static void CheckScenarios(CheckedStory story)
    {
        foreach (AnimatorFigureAction action in story.Thing.FindAll<AnimatorFigureAction>(inactive: true))
        {
            if (action.Target?.Find<Animator>(inactive: true)?.Machine is not { } machine)
            {
                continue;
            }
            (string kind, string name, IEnumerable<string> known) = action switch
            {
                AnimatorSetTrigerAction trigger => ("trigger", trigger.TriggerName, machine.Parameters),
                AnimatorSetBoolAction flag => ("parameter", flag.BoolParameterName, machine.Parameters),
                AnimatorForcePlayByNameAction play => ("state", play.AnimatorStateName.Trim(), machine.Layers.SelectMany(static layer => layer.States).Select(static state => state.Name)),
                _ => ("", "", [""]),
            };
            if (!known.Contains(name))
            {
                XElement where = story.Source.Descendants().FirstOrDefault(one => one.Attributes().Any(attribute => attribute.Value == name)) ?? story.Source;
                story.Fault(where, $"the animator \"{machine}\" of \"{action.Target.Name}\" has no {kind} \"{name}\"{Nearest.Hint(name, known)}");
            }
        }
    }
}
