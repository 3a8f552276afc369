/*
 * Declares two sealed classes, Social and Bonuses, with empty bodies.
 */
namespace Velmora.LocalServer;

public sealed class Social
{
}

public sealed class Bonuses
{
}
