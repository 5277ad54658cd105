using System.Reflection;
using System.Xml.Linq;

namespace TavinWendle;

/// <summary>
/// A dialog that nothing slides never finishes its show. The canvas of dialogs begins with order 0, or a waiting dialog
/// would darken the one that shows.
/// </summary>
public sealed class DialogTemplatesCheck : IContentCheck
{
    public void Check(CheckedContent content)
    {
        foreach ((string name, XElement element) in content.Things)
        {
            SceneObject? template = content.Library.Template(name);
            if (name == "CanvasDialog" && template?.GetComponent<Canvas>()?.Order != 0)
            {
                content.Fault(element, "the canvas of dialogs begins with order 0");
            }
            if (template?.GetComponent<DialogGeneric2>() is not { } dialog || HasOwnShow(dialog.GetType()))
            {
                continue;
            }
            if (dialog.StandartAnimations is null && template.Find<DialogGenericStandartAnimations>(inactive: true) is null)
            {
                content.Fault(element, $"nothing slides the dialog \"{name}\"; add DialogGenericStandartAnimations");
            }
        }
    }

    private static bool HasOwnShow(Type type) => type.GetMethod(
        "StartShowСertainAnimation", BindingFlags.Instance | BindingFlags.NonPublic)!.DeclaringType != typeof(DialogGeneric2);
}
