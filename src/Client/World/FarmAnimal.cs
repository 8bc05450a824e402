namespace Client;

public sealed class FarmAnimal : Animal;
