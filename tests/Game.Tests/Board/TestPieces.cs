/*
 * Holds the piece rules for board tests as XML text and hands them to the current library under
 * the name of a piece file. TestBoard calls Use before it picks a level and builds its board, so
 * the rules are in place when the first piece is needed.
 */
namespace TavinWendle.Tests.Board;

/// <summary>
/// A small set of pieces whose rules never change, so that a designer's work breaks no test of the board: A4 floats,
/// B1 walks, C1 jumps.
/// </summary>
internal static class TestPieces
{
    /// <summary>
    /// Each nextType names the following piece of a chain: A1 leads step by step to A6 and B1 to
    /// B3, where the chains end for want of a nextType. Tests count on this; three trapped B1, for
    /// example, are expected to end as one B3. A5 floats as A4 does, and a change to any rule here
    /// can alter the expected boards of many tests.
    /// </summary>
    private const string Templates = """
        <templates>
          <node name="vaza_A1"> <Piece currentType="A1" nextType="A2"/> </node>
          <node name="vaza_A2"> <Piece currentType="A2" nextType="A3"/> </node>
          <node name="vaza_A3"> <Piece currentType="A3" nextType="A4"/> </node>
          <node name="vaza_A4"> <Piece currentType="A4" nextType="A5" levitation="true"/> </node>
          <node name="vaza_A5"> <Piece currentType="A5" nextType="A6" levitation="true"/> </node>
          <node name="vaza_A6"> <Piece currentType="A6"/> </node>
          <node name="vaza_B1"> <Piece currentType="B1" nextType="B2" behaviour="Walking"/> </node>
          <node name="vaza_B2"> <Piece currentType="B2" nextType="B3"/> </node>
          <node name="vaza_B3"> <Piece currentType="B3"/> </node>
          <node name="vaza_C1"> <Piece currentType="C1" behaviour="Teleporting"/> </node>
          <node name="vaza_Obstacle"> <Piece currentType="Obstacle" sawResist="true"/> </node>
          <node name="vaza_Ash"> <Piece currentType="Ash"/> </node>
          <node name="vaza_TimeBomb"> <Piece currentType="TimeBomb"/> </node>
          <node name="vaza_E1"> <Piece currentType="E1" behaviour="Growing"/> </node>
          <node name="vaza_G1"> <Piece currentType="G1"/> </node>
          <node name="vaza_E2"> <Piece currentType="E2"/> </node>
          <node name="vaza_E3"> <Piece currentType="E3"/> </node>
          <node name="vaza_E4"> <Piece currentType="E4"/> </node>
          <node name="vaza_E2_2"> <Piece currentType="E2_2"/> </node>
          <node name="vaza_E2_3"> <Piece currentType="E2_3"/> </node>
          <node name="vaza_SW"> <Piece currentType="SW"/> </node>
          <node name="vaza_FA"> <Piece currentType="FA"/> </node>
          <node name="vaza_Crystal"> <Piece currentType="Crystal"/> </node>
          <node name="vaza_Saw"> <Piece currentType="Saw" dropTarget="Any"/> </node>
          <node name="vaza_Helicopter"> <Piece currentType="Helicopter" dropTarget="OccupiedCell"/> </node>
          <node name="vaza_BoosterLevelUp"> <Piece currentType="BoosterLevelUp" dropTarget="OccupiedCell"/> </node>
          <node name="vaza_BoosterClonePiece"> <Piece currentType="BoosterClonePiece" dropTarget="OccupiedCell"/> </node>
        </templates>
        """;

    /// <summary>
    /// The set goes into the shared Library.Current and is not taken out again here, so it outlasts
    /// the board that asked for it.
    /// </summary>
    public static void Use()
    {
        LooseFiles pieces = new();
        pieces.Add(Templates, "pieces.xml");
        Library.Current.Add(pieces);
    }
}
