namespace TavinWendle;

/// <summary>The basket keeps a piece for later.</summary>
public sealed class TutorialStorage(GameBoard gameboard, GameBoardRenderer gameboardRenderer, LogicProcessor logicProcessor)
    : TutorialGeneric("storage", gameboard, gameboardRenderer, logicProcessor);
