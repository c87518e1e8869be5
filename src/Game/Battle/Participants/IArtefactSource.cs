/*
 * Gives access to a unit's artefact slots; Boss returns none.
 */
namespace Brindlefog;

public interface IArtefactSource
{
    IEnumerable<ArtefactSlot> ArtefactSlots { get; }
}
