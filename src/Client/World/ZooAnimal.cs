namespace Client;

public sealed class ZooAnimal : Animal;
