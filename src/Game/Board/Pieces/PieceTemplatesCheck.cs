/*
 * Compares, for the piece types other than Free, Marker and Wall, the usual template with that of
 * each world that overrides the type. Find looks a template up and reports a missing or mistyped
 * one; RulesOf reduces a piece to a tuple, so that two pieces compare by value.
 */
using System.Xml.Linq;

namespace TavinWendle;

/// <summary>
/// Every piece that can lie on a board, be offered or fly has a template. A land may dress a piece anew, but its rules
/// stay, so that a level plays the same everywhere; only the event has a longer chain.
/// </summary>
public sealed class PieceTemplatesCheck : IContentCheck
{
    private static readonly LevelsControllerEngine[] s_worlds =
    [
        new EnglandLevelsControllerEngine(), new FranceLevelsControllerEngine(), new World3LevelsControllerEngine(),
        new World4LevelsControllerEngine(), new World5LevelsControllerEngine(), new World6LevelsControllerEngine(),
        new World7LevelsControllerEngine(), new InfiniteLevelsControllerEngine(),
    ];

    public void Check(CheckedContent content)
    {
        // Faults need an element to point at, so content without vaza_A1 is left unchecked.
        if (content.Things.FirstOrDefault(static thing => thing.Key == "vaza_A1").Value is not { } first)
        {
            return;
        }
        foreach (PieceType type in Enum.GetValues<PieceType>())
        {
            if (type is PieceType.Free or PieceType.Marker or PieceType.Wall)
            {
                continue;
            }
            // The usual path comes from the first entry of s_worlds, so the order of that list
            // matters.
            Piece? usual = Find(content, first, PieceFactory.GetPiecePath(s_worlds[0], type), type);
            foreach (LevelsControllerEngine world in s_worlds.Where(world => world.IsPieceOverridden(type)))
            {
                string path = PieceFactory.GetPiecePath(world, type);
                if (usual is not null && Find(content, first, path, type) is { } dressed
                    && RulesOf(dressed, world) != RulesOf(usual, world))
                {
                    content.Fault(first, $"{path} has other rules than the usual {type}");
                }
            }
        }
    }

    private static Piece? Find(CheckedContent content, XElement first, string path, PieceType type)
    {
        Piece? piece = content.Library.Template(path)?.GetComponent<Piece>();
        // A missing template or Piece gives null, which differs from every type, so one test
        // catches both of these and a wrong type.
        if (piece?.CurrentType != type)
        {
            content.Fault(first, $"there is no template \"{path}\" with a Piece of the type {type}");
        }
        return piece;
    }

    /// <summary>
    /// Both sides of a comparison get the same world, so for the infinite one NextType is None on
    /// both and drops out.
    /// </summary>
    private static (PieceType, PieceBehaviour, PieceDropTarget, bool, bool, bool, bool) RulesOf(Piece piece, LevelsControllerEngine world) =>
        (world is InfiniteLevelsControllerEngine ? PieceType.None : piece.NextType,
            piece.Behaviour, piece.DropTarget, piece.Grounded, piece.HelicopterResist, piece.SawResist, piece.Levitation);
}
