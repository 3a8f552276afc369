namespace Velmora.Client;

/// <summary>What is bet on, and who has won, as the messages number it. A move's attacker is one of the first two.</summary>
public enum Side { None, Blue, Red, Draw }
