/*
 * Lists the pointer's shapes; SdlWindow indexes an array by these values, so they must run from 0
 * without gaps.
 */
namespace Engine;

public enum PointerCursor
{
    Arrow,
    Hand,
    Text,
    Move,
    NotAllowed,
    Wait,
    Hidden,
}
