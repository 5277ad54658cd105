/*
 * Checks written scenarios against the objects built from them, so that a fault can be reported at
 * the XML element that causes it. Check walks through the content, pairs each built scenario with
 * its element by uid, and pairs their actions by position. FindFault then judges a single action
 * and gives a text, or null when nothing is wrong.
 */
using System.Xml.Linq;

namespace TavinWendle;

/// <summary>A scenario names only what is there: its people, what they can do, the places of the camera, sounds and other scenarios.</summary>
public sealed class ScenariosCheck : IContentCheck
{
    public void Check(CheckedContent content)
    {
        HashSet<string> known = [.. content.Things.Select(static thing => thing.Key)];
        foreach ((string name, XElement root) in content.Things)
        {
            // A scenario without a uid can't be paired and is left out.
            XElement[] written = [.. root.DescendantsAndSelf("Scenario").Where(static one => one.Attribute("uid") is not null)];
            if (written.Length == 0 || content.Library.Template(name) is not { } template)
            {
                continue;
            }
            foreach (AnimatorScenario scenario in template.FindAll<AnimatorScenario>(inactive: true))
            {
                // A built scenario whose uid isn't written here gets an empty array, so nothing is
                // checked.
                XElement[] actions = [.. written.FirstOrDefault(one => one.Attribute("uid")!.Value == scenario.Uid)?.Elements() ?? []];
                for (int i = 0; i < actions.Length; i++)
                {
                    // Relies on one action for each child element, in the written order; sorting
                    // the list beforehand would put faults on the wrong elements.
                    if (FindFault(scenario.AnimatorActions[i], known) is { } fault)
                    {
                        content.Fault(actions[i], fault);
                    }
                }
            }
        }
    }

    /// <summary>
    /// The first match wins: a missing target is reported before FindFault of the figure looks for
    /// its animator.
    /// </summary>
    private static string? FindFault(AnimatorAction action, HashSet<string> known) => action switch
    {
        AnimatorFigureAction or AnimatorTeleportAction or AnimatorGameObjectSetActiveAction when action.GetScenarioObject() is null =>
            "this needs a \"target\", the id of an object in this file",
        AnimatorMoveCameraAction { TargetPoint: null } => "the camera needs to know where \"to\"",
        AnimatorFigureAction figure => figure.FindFault(),
        AnimatorPlayScenarioAction other when other.GetComponents<AnimatorScenario>().All(one => one.Uid != other.ScenarioName) =>
            $"this object has no scenario \"{other.ScenarioName}\"{Nearest.Hint(other.ScenarioName, other.GetComponents<AnimatorScenario>().Select(static one => one.Uid))}",
        AnimatorPlaySoundAction sound when !known.Contains(sound.SoundName) => $"there is no sound \"{sound.SoundName}\"{Nearest.Hint(sound.SoundName, known)}",
        _ => null,
    };
}
