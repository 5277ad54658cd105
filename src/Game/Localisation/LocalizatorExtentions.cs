namespace TavinWendle;

public static class LocalizatorExtentions
{
    public static void Localize(this SceneObject target, bool recursive = true, string customLocalizationId = "") =>
        Localizator.Instance.LocalizeGameObject(target, recursive, customLocalizationId);
}
