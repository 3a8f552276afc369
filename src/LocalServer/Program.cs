Console.WriteLine("Velmora local server");
