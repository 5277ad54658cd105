namespace TavinWendle;

/// <summary>What a tutorial has to say.</summary>
public partial class TutorialMessage : DialogGeneric2;
