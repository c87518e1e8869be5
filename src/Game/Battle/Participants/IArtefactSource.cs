using Brindlefog.Economy;

namespace Brindlefog.Battle;

public interface IArtefactSource
{
    IEnumerable<ArtefactSlot> ArtefactSlots { get; }
}
