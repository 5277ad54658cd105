namespace TavinWendle;

/// <summary>John lifts a piece off the board, to be placed anew.</summary>
public sealed class TutorialJohn(GameBoard gameboard, GameBoardRenderer gameboardRenderer, LogicProcessor logicProcessor)
    : TutorialGeneric("john", gameboard, gameboardRenderer, logicProcessor);
