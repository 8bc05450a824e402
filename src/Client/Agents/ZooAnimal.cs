namespace Client;

/// <summary>Lives in a habitat, and asks for care.</summary>
public sealed class ZooAnimal : Animal;
