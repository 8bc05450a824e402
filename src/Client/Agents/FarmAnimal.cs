namespace Client;

/// <summary>Lives on a farm, eats, and gives what it is kept for.</summary>
public sealed class FarmAnimal : Animal;
